import { clampPercentage } from '@shared/numbers/clampPercentage'
import { writePercent } from '@shared/numbers/writePercent'
import type { MarketTokenDetail } from '@shared/types/marketToken'

export type TimeRangeOption = {
  label: string
  value: string
  percentageChange: string
  isPositive: boolean
  isZero: boolean
}

/** Nothing for a range that the server doesn't tell. */
export function createTimeRangeOption(
  data: MarketTokenDetail | undefined,
  key: keyof MarketTokenDetail,
  label: string,
  value: string,
): TimeRangeOption | null {
  const change = data?.[key]
  if (typeof change !== 'string' || !change) return null
  // A change that rounds to nothing has no sign either.
  const clamped = clampPercentage(change) || 0
  return {
    label,
    value,
    percentageChange: `${clamped > 0 ? '+' : ''}${writePercent(clamped.toFixed(2))}`,
    isPositive: clamped > 0,
    isZero: clamped === 0,
  }
}
