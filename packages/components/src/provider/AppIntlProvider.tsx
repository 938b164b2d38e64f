import { useEffect, useEffectEvent, useState, useSyncExternalStore, type ReactNode } from 'react'
import { RawIntlProvider, type IntlShape } from 'react-intl'
import { platform } from '@platform/index'
import { appLocale } from '@shared/locale/appLocale'
import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'
import { switchLocale } from '@shared/locale/switchLocale'

type AppIntlProviderProps = {
  locale: LocaleCode
  onLocaleChange?: (locale: LocaleCode) => void
  children: ReactNode
}

/** Tells most time zones apart, also those that differ in summer alone. Their names take the browser long at the start. */
const readTimeZone = () => {
  const year = new Date().getFullYear()
  return [0, 6].map((month) => new Date(year, month).getTimezoneOffset()).join()
}

/** Gives the screens their texts. Draws nothing before the first language is there. */
export function AppIntlProvider({ locale, onLocaleChange, children }: AppIntlProviderProps) {
  const [intl, setIntl] = useState<IntlShape>()
  // Formatters keep theirs, also when their user comes back to the app in another one.
  const timeZone = useSyncExternalStore(platform.appState.subscribe, readTimeZone)
  const tellChange = useEffectEvent((changed: LocaleCode) => onLocaleChange?.(changed))

  useEffect(() => {
    let isMounted = true
    void switchLocale(locale).then((isApplied) => {
      if (!isApplied || !isMounted) return
      // For screen readers, and for how the browser breaks lines.
      document.documentElement.lang = appLocale.intl.locale
      setIntl(appLocale.intl)
      tellChange(locale)
    })
    return () => {
      isMounted = false
    }
  }, [locale, timeZone])

  return intl && <RawIntlProvider value={intl}>{children}</RawIntlProvider>
}
