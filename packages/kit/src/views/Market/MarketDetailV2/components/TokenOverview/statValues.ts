import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'

type StatValue = string | number | null | undefined

/** For what isn't known, and for what there is none of. */
export const STAT_FALLBACK_VALUE = '--'

export function normalizeStatValue(value: StatValue): string | undefined {
  const text = String(value ?? '').trim()
  const number = toDecimal(text)
  return number.isFinite() && !number.isZero() ? text : undefined
}

export function formatStatValueWithFormatter(
  value: StatValue,
  format: Parameters<typeof numberFormat>[1] | undefined,
): string {
  const text = normalizeStatValue(value)
  return text && format ? numberFormat(text, format) : STAT_FALLBACK_VALUE
}
