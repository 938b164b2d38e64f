import names from './simulatedNames.json'

type Language = keyof typeof names

const isKnown = (locale: string): locale is Language => Object.hasOwn(names, locale)

/** What users read of it, in their language. */
export const nameSimulated = (what: 'exchange' | 'provider', locale = ''): string =>
  names[isKnown(locale) ? locale : 'en-US'][what]
