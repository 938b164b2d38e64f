import { useSettingsPersistAtom } from '@background/states/atoms'
import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'
import { useSystemLocale } from './useSystemLocale'

/** The language in force. */
export function useLocaleVariant(): LocaleCode {
  const [{ locale }] = useSettingsPersistAtom()
  const systemLocale = useSystemLocale()
  return locale === 'system' ? systemLocale : locale
}
