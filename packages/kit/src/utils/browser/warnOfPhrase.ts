import { Toast } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** What isn't an address is looked up on the web. A recovery phrase goes nowhere, and the user hears why. */
export async function warnOfPhrase(typed: string): Promise<boolean> {
  // "seed: one two …" counts as an address, too.
  if (!/\s/.test(typed.trim()) && URL.canParse(typed)) return false
  const { looksLikePhrase } = await import('@shared/helpers/looksLikePhrase')
  if (!looksLikePhrase(typed)) return false
  Toast.error({
    title: appLocale.intl.formatMessage({ id: ETranslations.explore_phrase_not_sent }),
    message: appLocale.intl.formatMessage({ id: ETranslations.explore_phrase_not_sent_desc }),
  })
  return true
}
