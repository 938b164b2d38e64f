import { LOCALES, type LocaleMessages } from './LOCALES'
import type { LocaleCode } from './LOCALES_OPTION'

export async function getLocaleMessages(locale: LocaleCode): Promise<LocaleMessages> {
  const entry = LOCALES[locale]
  return typeof entry === 'function' ? entry() : entry
}
