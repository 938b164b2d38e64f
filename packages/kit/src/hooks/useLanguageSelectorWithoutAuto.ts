import { useMemo } from 'react'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { changeLanguage } from './useLanguageSelector'
import { useLocaleOptions } from './useLocaleOptions'
import { useSystemLocale } from './useSystemLocale'

/** For places that name the language in force, also while it is the device's. */
export function useLanguageSelectorWithoutAuto() {
  const all = useLocaleOptions()
  const [{ locale }] = useSettingsPersistAtom()
  const systemLocale = useSystemLocale()
  const options = useMemo(() => all.filter(({ value }) => value !== 'en-US' && value !== 'system'), [all])
  const inForce = locale === 'system' ? systemLocale : locale
  const value = options.some((option) => option.value === inForce) ? inForce : 'en'
  return { options, value, onChange: changeLanguage }
}
