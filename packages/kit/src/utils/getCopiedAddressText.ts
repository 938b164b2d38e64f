import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

/** What is told when the address of an account, also an indexed one, was copied. The usual words where it's missing. */
export function getCopiedAddressText(account: { accountId?: string }): ETranslations | undefined {
  // Whoever had the phone for a minute may have put an address of their own in the account's place.
  if (accountHelpers.isWatchingAccount(account)) return ETranslations.wallet_copied_watch_only
  // So may whoever is between phone and device.
  if (accountHelpers.isHwOrQrAccount(account)) return ETranslations.wallet_copied_unverified
  return undefined
}
