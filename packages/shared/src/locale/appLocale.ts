import { createIntl, createIntlCache, type IntlShape } from 'react-intl'
import { en } from './en'
import { ETranslationsMock } from './ETranslationsMock'
import type { LocaleMessages } from './LOCALES'
import type { LocaleCode } from './LOCALES_OPTION'

const untranslated = Object.fromEntries(Object.values(ETranslationsMock).map((text) => [text, text]))

export function createAppLocale() {
  const cache = createIntlCache()
  const createFormatter = (locale: LocaleCode, messages: LocaleMessages): IntlShape =>
    createIntl({ locale, messages: { ...untranslated, ...en, ...messages } }, cache)

  let intl = createFormatter('en', en)

  return {
    /** The current language's formatter, the same that the screens use. Read it anew for each text. */
    get intl() {
      return intl
    },

    setLocale(locale: LocaleCode, messages: LocaleMessages) {
      intl = createFormatter(locale, messages)
    },
  }
}

/** The app's language, for code outside of screens too. */
export const appLocale = createAppLocale()
