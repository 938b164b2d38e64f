/*
 * Turns the time of a first trade into a rounded amount of hours, days, months or years, counted
 * back from the moment of the call.
 */
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

export type TokenAgeInfo = { amount: number; unit: 'hour' | 'day' | 'month' | 'year' }

const hour = getTimeDurationMs({ hour: 1 })
const day = 24 * hour
const month = 30 * day
const year = 12 * month

/** How long a token has been traded. Nothing where that isn't known. */
export function getTokenAgeInfo(firstTradeTime: number | undefined): TokenAgeInfo | undefined {
  // Undefined and 0 both become NaN, which fails the next check just as a time in the future does.
  const age = Date.now() - (firstTradeTime || Number.NaN)
  if (!(age > 0)) return undefined
  // Ten minutes still give 1 hour. The unit is chosen before rounding, so 23 hours 40 minutes read
  // as 24 hours.
  const count = (length: number) => Math.max(Math.round(age / length), 1)
  if (age < day) return { amount: count(hour), unit: 'hour' }
  if (age < month) return { amount: count(day), unit: 'day' }
  if (age < year) return { amount: count(month), unit: 'month' }
  return { amount: count(year), unit: 'year' }
}
