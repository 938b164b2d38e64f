import { useState } from 'react'
import { getDefaultLocale } from '@shared/locale/getDefaultLocale'
import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'
import { useHandleAppStateActive } from './useHandleAppStateActive'

/** The device's language, or the nearest that the app has. */
export function useSystemLocale(): LocaleCode {
  const [locale, setLocale] = useState(getDefaultLocale)
  useHandleAppStateActive(() => setLocale(getDefaultLocale()))
  return locale
}
