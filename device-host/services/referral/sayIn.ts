import words from './words.json'

export type WordKey = keyof (typeof words)['en-US']

const translations: Record<string, (typeof words)['en-US'] | undefined> = words

/** In the language of the request; English for those that aren't known. */
export const sayIn =
  (locale = 'en-US') =>
  (key: WordKey, values: Record<string, string | number> = {}): string =>
    (translations[locale] ?? words['en-US'])[key].replaceAll(/\{(\w+)\}/g, (gap, name: string) =>
      String(values[name] ?? gap),
    )
