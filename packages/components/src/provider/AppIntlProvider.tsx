import { useEffect, useEffectEvent, useState, type ReactNode } from 'react'
import { RawIntlProvider, type IntlShape } from 'react-intl'
import { appLocale } from '@shared/locale/appLocale'
import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'
import { switchLocale } from '@shared/locale/switchLocale'

type AppIntlProviderProps = {
  locale: LocaleCode
  onLocaleChange?: (locale: LocaleCode) => void
  children: ReactNode
}

/** Gives the screens their texts. Draws nothing before the first language is there. */
export function AppIntlProvider({ locale, onLocaleChange, children }: AppIntlProviderProps) {
  const [intl, setIntl] = useState<IntlShape>()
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
  }, [locale])

  return intl && <RawIntlProvider value={intl}>{children}</RawIntlProvider>
}
