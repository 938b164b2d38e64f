import { describeLocale } from '../common/describeLocale'
import type { Locale } from '../ports/locale'

export function createLocale(): Locale {
  return {
    current: () => {
      const [first = navigator.language || 'en-US', ...others] = navigator.languages
      return describeLocale({ languages: [first, ...others] })
    },
  }
}
