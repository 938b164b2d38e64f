import { createIntl, createIntlCache, InvalidConfigError, type IntlShape } from 'react-intl'
import { en } from './en'
import { ETranslationsMock } from './ETranslationsMock'
import type { LocaleMessages } from './LOCALES'
import type { LocaleCode } from './LOCALES_OPTION'

const untranslated = Object.fromEntries(Object.values(ETranslationsMock).map((text) => [text, text]))
const english = { ...untranslated, ...en }

const logError = (error: Error): void => {
  if (import.meta.env.DEV && !(error instanceof InvalidConfigError)) console.error(error)
}

export function createAppLocale() {
  const cache = createIntlCache()
  // Named as the default, the language isn't looked up among the browser's, which would hold the first screen up.
  const createFormatter = (locale: LocaleCode, messages: LocaleMessages): IntlShape =>
    createIntl(
      {
        locale: '',
        defaultLocale: locale,
        messages: messages === en ? english : { ...english, ...messages },
        onError: logError,
      },
      cache,
    )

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
