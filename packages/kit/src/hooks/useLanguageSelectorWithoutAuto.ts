import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useLocaleOptions, type LocaleOption } from './useLocaleOptions'
import { useSystemLocale } from './useSystemLocale'

const changeLanguage = (locale: LocaleOption['value']): Promise<void> =>
  backgroundApiProxy.serviceSetting.setLocale(locale)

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
