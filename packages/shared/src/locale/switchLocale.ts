import { appLocale } from './appLocale'
import { en } from './en'
import { LOCALES, type LocaleEntry, type LocaleMessages } from './LOCALES'
import type { LocaleCode } from './LOCALES_OPTION'

type LocaleSwitchParts = {
  locales: Record<LocaleCode, LocaleEntry>
  setLocale: (locale: LocaleCode, messages: LocaleMessages) => void
}

export function createLocaleSwitch({ locales, setLocale }: LocaleSwitchParts) {
  let choices = 0

  return async function switchLocale(locale: LocaleCode): Promise<boolean> {
    const choice = ++choices
    const entry = locales[locale]
    if (typeof entry !== 'function') {
      setLocale(locale, entry)
      return true
    }
    const messages = await entry().catch(() => undefined)
    if (messages) locales[locale] = messages
    if (choice !== choices) return false
    if (messages) setLocale(locale, messages)
    else setLocale('en', en)
    return true
  }
}

/**
 * Makes a language the app's own: at once when its texts are here, else when they are loaded. English stands in
 * for a language that can't be loaded. False: another one was chosen meanwhile, and nothing changed.
 */
export const switchLocale = createLocaleSwitch({ locales: LOCALES, setLocale: appLocale.setLocale })
