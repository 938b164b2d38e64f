export type FigureSigns = { group: string; decimal: string }

const found = new Map<string, FigureSigns>()

/** What stands between thousands and before decimals, by a language tag. */
export function findFigureSigns(locale: string): FigureSigns {
  const before = found.get(locale)
  if (before) return before
  const parts = new Intl.NumberFormat(locale, { numberingSystem: 'latn' }).formatToParts(1_234_567.8)
  const find = (type: 'group' | 'decimal') => parts.find((part) => part.type === type)?.value ?? ''
  // The narrow blank of French can hardly be seen in the app's font.
  const signs = { group: find('group').replace('\u202F', '\u00A0'), decimal: find('decimal') }
  found.set(locale, signs)
  return signs
}
