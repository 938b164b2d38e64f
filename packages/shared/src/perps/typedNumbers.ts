import { MAX_DECIMALS_PERP, MAX_PRICE_INTEGER_DIGITS, MAX_SIGNIFICANT_FIGURES } from './prices'

/**
 * Digits with at most one point, and no zeros before the first. The point may stand also where no decimals may follow it:
 * without it, the next digit would make the number ten times as large.
 */
const readTyped = (text: string): { whole: string; decimals?: string } | undefined => {
  if (!/^\d*(?:\.\d*)?$/.test(text) || /^0[^.]/.test(text)) return undefined
  const [whole, decimals] = text.split('.')
  return { whole, decimals }
}

/** Whether a size may stand in the field while it is typed. */
export function validateSizeInput(text: string, szDecimals: number): boolean {
  if (!text) return true
  const typed = readTyped(text)
  if (!typed) return false
  return typed.whole.length <= MAX_PRICE_INTEGER_DIGITS && (typed.decimals ?? '').length <= szDecimals
}

/** The same for a price. Some keyboards write the point as "。". */
export function validatePriceInput(text: string, szDecimals = 2): boolean {
  if (!text) return true
  const typed = readTyped(text.replaceAll('。', '.'))
  const allowed = MAX_DECIMALS_PERP - szDecimals
  if (!typed || allowed < 0) return false
  const { whole, decimals } = typed
  if (whole.length > MAX_PRICE_INTEGER_DIGITS || (decimals ?? '').length > allowed) return false
  const figures = whole.replace(/^0+/, '').length
  if (figures >= MAX_SIGNIFICANT_FIGURES) return !decimals
  const shown = figures > 0 ? (decimals ?? '') : (decimals ?? '').replace(/^0+/, '')
  return figures + shown.length <= MAX_SIGNIFICANT_FIGURES
}
