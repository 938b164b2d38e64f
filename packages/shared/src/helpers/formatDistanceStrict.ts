import { appLocale } from '@shared/locale/appLocale'
import { getTimeDurationMs } from './timingHelpers'

const units = [
  ['year', getTimeDurationMs({ year: 1 })],
  ['month', getTimeDurationMs({ month: 1 })],
  ['day', getTimeDurationMs({ day: 1 })],
  ['hour', getTimeDurationMs({ hour: 1 })],
  ['minute', getTimeDurationMs({ minute: 1 })],
  ['second', getTimeDurationMs({ seconds: 1 })],
] as const

/** Milliseconds in the largest unit that they fill. */
export function measureDistance(distance: number) {
  const [unit, ms] = units.find(([, length]) => Math.abs(distance) >= length) ?? units[5]
  return { unit, count: Math.trunc(distance / ms) }
}

/** The time between two instants in one unit, as in "3 days", or with the suffix "3 days ago" or "in 3 days". */
export function formatDistanceStrict(
  date: Date | number,
  baseDate: Date | number,
  addSuffix = false,
): string {
  const { unit, count } = measureDistance(Number(date) - Number(baseDate))
  return addSuffix
    ? appLocale.intl.formatRelativeTime(count, unit)
    : appLocale.intl.formatNumber(Math.abs(count), { style: 'unit', unit, unitDisplay: 'long' })
}
