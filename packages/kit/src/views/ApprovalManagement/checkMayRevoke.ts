/*
 * Tells a caller whether revoking may go on for an account. Where it may not, the user has already
 * seen the reason in a toast when false comes back.
 */
import { Toast } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** Says why not, where the app only watches the account. */
export function checkMayRevoke({ accountId }: { accountId: string }): boolean {
  if (!accountHelpers.isWatchingAccount({ accountId })) return true
  const id = ETranslations.wallet_approval_revocation_not_available_for_watch_only_wallets
  Toast.error({ title: appLocale.intl.formatMessage({ id }) })
  return false
}
