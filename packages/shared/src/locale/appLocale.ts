import { createIntl, createIntlCache, type IntlShape } from 'react-intl'
import { en } from './en'
import { ETranslationsMock } from './ETranslationsMock'
import type { LocaleMessages } from './LOCALES'
import type { LocaleCode } from './LOCALES_OPTION'

const untranslated = Object.fromEntries(Object.values(ETranslationsMock).map((text) => [text, text]))
const english: Record<string, string> = { ...untranslated, ...en }

/** What makes a text more than what is shown: values, tags, and quotes that stand for one. */
const marks = /[{}<>]|''/

export function createAppLocale() {
  /**
   * Most texts are shown as they stand. What formats the others looks into the browser's languages, which takes some
   * 40 ms: it is made when the first of them is shown, and the first screen has none.
   */
  const createFormatter = (locale: LocaleCode, messages: LocaleMessages): IntlShape => {
    const texts = messages === en ? english : Object.assign({}, english, messages)
    let made: IntlShape | undefined
    // Bengali has digits of its own, but amounts are written and typed in these: a page shows one kind. What is cached
    // keeps the time zone in which it was made, so each formatter has a cache of its own.
    const getIntl = () =>
      (made ??= createIntl({ locale: `${locale}-u-nu-latn`, messages: texts }, createIntlCache()))
    const formatMessage = (...args: [{ id?: string }, ...unknown[]]) => {
      const text = texts[args[0].id ?? '']
      return text && !marks.test(text) ? text : Reflect.apply(getIntl().formatMessage, undefined, args)
    }
    return new Proxy({ locale, messages: texts, formatMessage } as object as IntlShape, {
      get: (own, name) => Reflect.get(name in own ? own : getIntl(), name),
    })
  }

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
