import { describeLocale } from '../common/describeLocale'
import type { Locale } from '../ports/locale'

/** Some systems name a "C", which is no language: whatever is to be written in it would fail. */
const isLanguage = (tag: string) => {
  try {
    return Intl.getCanonicalLocales(tag).length > 0
  } catch {
    return false
  }
}

export function createLocale(): Locale {
  return {
    current: () => {
      const [first = 'en-US', ...others] = navigator.languages.filter(isLanguage)
      return describeLocale({ languages: [first, ...others] })
    },
  }
}
