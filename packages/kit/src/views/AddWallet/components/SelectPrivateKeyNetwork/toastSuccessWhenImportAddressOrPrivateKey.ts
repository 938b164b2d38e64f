import { Toast } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

export function toastSuccessWhenImportAddressOrPrivateKey({
  isOverrideAccounts,
  accountId,
}: {
  /** It was there before. */
  isOverrideAccounts?: boolean
  accountId?: string
}): void {
  if (!accountId) return
  const isKnown = isOverrideAccounts && !accountHelpers.isUrlAccountFn({ accountId })
  const [title, message] = isKnown
    ? [ETranslations.feedback_wallet_exists_title, ETranslations.feedback_wallet_exists_desc]
    : [ETranslations.private_key_imported_feedback_title, ETranslations.private_key_imported_feedback_desc]
  Toast.success({
    title: appLocale.intl.formatMessage({ id: title }),
    message: appLocale.intl.formatMessage({ id: message }),
  })
}
