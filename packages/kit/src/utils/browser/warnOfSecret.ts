import { Toast } from '@components/index'
import { urlHelpers } from '@shared/links/urlHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { secretTitles } from './secretTitles'

/** What isn't an address is looked up on the web. A secret goes nowhere, and the user hears why. */
export async function warnOfSecret(typed: string): Promise<boolean> {
  if (urlHelpers.validateUrl(typed) === typed.trim()) return false
  const { findSecret } = await import('@shared/helpers/findSecret')
  const secret = findSecret(typed)
  if (!secret) return false
  Toast.error({
    title: appLocale.intl.formatMessage({ id: secretTitles[secret] }),
    message: appLocale.intl.formatMessage({ id: ETranslations.explore_phrase_not_sent_desc }),
  })
  return true
}
