import { describeLocale } from '../common/describeLocale'
import type { Locale } from '../ports/locale'

/** Some systems name a "C", which is none: whatever is to be written in it would fail. */
const language = /^[a-z]{2,8}(?:-[a-z\d]{1,8})*$/i

export function createLocale(): Locale {
  return {
    current: () => {
      const [first = 'en-US', ...others] = navigator.languages.filter((tag) => language.test(tag))
      return describeLocale({ languages: [first, ...others] })
    },
  }
}
