import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useLocaleOptions, type LocaleOption } from './useLocaleOptions'

const { serviceApp, serviceSetting } = backgroundApiProxy

async function changeLanguage(locale: LocaleOption['value']): Promise<void> {
  await serviceSetting.setLocale(locale)
  setTimeout(() => void serviceApp.restartApp())
}

/** For a select that changes the app's language, for which the app restarts. */
export function useLanguageSelector() {
  const all = useLocaleOptions()
  const [{ locale }] = useSettingsPersistAtom()
  // Both are called "English", so only one is offered.
  const options = useMemo(() => all.filter(({ value }) => value !== 'en-US'), [all])
  return { options, value: locale === 'en-US' ? 'en' : locale, onChange: changeLanguage }
}
