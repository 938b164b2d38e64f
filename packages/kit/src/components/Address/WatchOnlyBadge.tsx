import { useIntl } from 'react-intl'
import { Badge, type StackProps } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Beside an address that money is to come to. Anybody who has the phone for a minute can watch an address of their own
 * under the account's name.
 */
export function WatchOnlyBadge({ accountId, ...props }: { accountId: string } & StackProps) {
  const { formatMessage } = useIntl()
  if (!accountHelpers.isWatchingAccount({ accountId })) return null
  return (
    <Badge badgeType="warning" badgeSize="lg" {...props}>
      {formatMessage({ id: ETranslations.wallet_watched_accounts })}
    </Badge>
  )
}
