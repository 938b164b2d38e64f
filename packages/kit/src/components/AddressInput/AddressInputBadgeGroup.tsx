import { useIntl } from 'react-intl'
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { IconButton, isIconName, Stack, XStack } from '@components/index'
import { toBadgeType } from '@kit/utils/toBadgeType'
import { ETranslations } from '@shared/locale/ETranslations'
import { AddressBadge } from './AddressBadge'
import { ResolvedAddress } from './ResolvedAddress'

type AddressInputBadgeGroupProps = {
  result?: AddressQueryResult
  setResolveAddress: (address: string) => void
  onRefresh: () => void
  /** While there is nothing to show, its line stays free. */
  keepsPlace?: boolean
}

/** What is known of a recipient. */
export function AddressInputBadgeGroup(props: AddressInputBadgeGroupProps) {
  const { result, setResolveAddress, onRefresh, keepsPlace = false } = props
  const { formatMessage } = useIntl()
  const place = keepsPlace ? <Stack height="$5" /> : null
  if (!result) return place
  if (result.validStatus === 'unknown') {
    return (
      <IconButton
        icon="RefreshCwOutline"
        title={formatMessage({ id: ETranslations.global_refresh })}
        variant="tertiary"
        size="small"
        onPress={onRefresh}
      />
    )
  }
  const {
    walletAccountName,
    addressBookName,
    resolveAddress,
    resolveOptions = [],
    addressBadges = [],
  } = result
  const hasBadges = walletAccountName || addressBookName || resolveAddress || addressBadges.length > 0
  if (!hasBadges) return place
  return (
    <XStack gap="$2" flexWrap="wrap">
      {walletAccountName && <AddressBadge title={walletAccountName} badgeType="success" />}
      {addressBookName && <AddressBadge title={addressBookName} badgeType="success" />}
      {resolveAddress && (
        <ResolvedAddress value={resolveAddress} options={resolveOptions} onChange={setResolveAddress} />
      )}
      {addressBadges.map(({ label, type, tip, icon = '' }) => (
        <AddressBadge
          key={label}
          title={label}
          badgeType={toBadgeType(type)}
          content={tip}
          icon={isIconName(icon) ? icon : undefined}
        />
      ))}
    </XStack>
  )
}
