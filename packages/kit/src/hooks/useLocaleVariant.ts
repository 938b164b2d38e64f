import { useSettingsPersistAtom } from '@background/states/atoms'
import { getDefaultLocale } from '@shared/locale/getDefaultLocale'
import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'

/** The language in force. */
export function useLocaleVariant(): LocaleCode {
  const [{ locale }] = useSettingsPersistAtom()
  return locale === 'system' ? getDefaultLocale() : locale
}
