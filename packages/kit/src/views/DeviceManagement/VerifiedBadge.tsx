import { useIntl } from 'react-intl'
import { Badge, Icon } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Whether the maker has found the device genuine. The version is empty after a check that it didn't pass. */
export function VerifiedBadge({ verifiedAtVersion }: { verifiedAtVersion?: string }) {
  const { formatMessage } = useIntl()
  const isVerified = Boolean(verifiedAtVersion)
  return (
    <Badge badgeType={isVerified ? 'success' : 'critical'} badgeSize="lg" gap="$1">
      <Icon
        name={isVerified ? 'BadgeVerifiedSolid' : 'ErrorSolid'}
        size="$4"
        color={isVerified ? '$iconSuccess' : '$iconCritical'}
      />
      <Badge.Text>
        {formatMessage({ id: isVerified ? ETranslations.global_verified : ETranslations.global_unverified })}
      </Badge.Text>
    </Badge>
  )
}
