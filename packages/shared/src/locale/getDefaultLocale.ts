import { LOCALES_OPTION, type LocaleCode } from './LOCALES_OPTION'
import { systemLocale } from './systemLocale'

/** The offered language nearest to a language tag of the system. */
export function findNearestLocale(tag: string): LocaleCode {
  const codes = LOCALES_OPTION.map((option) => option.value)
  const [language] = tag.split('-')
  return (
    codes.find((code) => code === tag) ??
    codes.find((code) => code === language) ??
    codes.find((code) => code.startsWith(`${language}-`)) ??
    'en-US'
  )
}

let defaultLocale: LocaleCode | undefined

/** Stays the same until the app starts again, also when the device's language changes. */
export function getDefaultLocale(): LocaleCode {
  defaultLocale ??= findNearestLocale(systemLocale.getSystemLocale())
  return defaultLocale
}
