import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

/** While the wallet that has the account's keys asks its own user. */
export function ConfirmElsewhere({ accountId }: { accountId: string }) {
  const { formatMessage } = useIntl()
  if (!accountHelpers.isExternalAccount({ accountId })) return null
  const title = formatMessage({ id: ETranslations.global_connect_to_wallet_confirm_to_proceed })
  return <Alert role="status" type="info" icon="LinkOutline" title={title} />
}
