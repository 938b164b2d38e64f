/*
 * Tells the user how adding an account ended. The exported function does nothing without an
 * account id; otherwise describe picks a pair of translation ids, which become the title and the
 * message of a success toast.
 */
import { Toast } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

type AddedAccount = {
  /** It was there before. */
  isOverrideAccounts?: boolean
  accountId: string
}

function describe({ isOverrideAccounts, accountId }: AddedAccount) {
  // This comes before the look at the kind, so an account that was there already is reported as
  // such whether it is watched or imported. A URL account is the exception: it gets the text of
  // its kind even when isOverrideAccounts is true.
  if (isOverrideAccounts && !accountHelpers.isUrlAccountFn({ accountId })) {
    return [ETranslations.feedback_wallet_exists_title, ETranslations.feedback_wallet_exists_desc]
  }
  return accountHelpers.isWatchingAccount({ accountId })
    ? [ETranslations.wallet_watched_title, ETranslations.onboarding_watch_desc]
    : [ETranslations.private_key_imported_feedback_title, ETranslations.private_key_imported_feedback_desc]
}

export function toastSuccessWhenImportAddressOrPrivateKey({
  accountId,
  isOverrideAccounts,
}: Partial<AddedAccount>): void {
  if (!accountId) return
  const [title, message] = describe({ isOverrideAccounts, accountId })
  Toast.success({
    title: appLocale.intl.formatMessage({ id: title }),
    message: appLocale.intl.formatMessage({ id: message }),
  })
}
