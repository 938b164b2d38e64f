import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useLocaleOptions, type LocaleOption } from './useLocaleOptions'

export const changeLanguage = (locale: LocaleOption['value']): Promise<void> =>
  backgroundApiProxy.serviceSetting.setLocale(locale)

/** For a select that changes the app's language. */
export function useLanguageSelector() {
  const all = useLocaleOptions()
  const [{ locale }] = useSettingsPersistAtom()
  // Both are called "English", so only one is offered.
  const options = useMemo(() => all.filter(({ value }) => value !== 'en-US'), [all])
  return { options, value: locale === 'en-US' ? 'en' : locale, onChange: changeLanguage }
}
