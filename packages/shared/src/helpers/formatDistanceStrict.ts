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

/** The time between two instants in one unit, as in "3 days", or with the suffix "3 days ago" or "in 3 days". */
export function formatDistanceStrict(
  date: Date | number,
  baseDate: Date | number,
  addSuffix = false,
): string {
  const distance = Number(date) - Number(baseDate)
  const [unit, ms] = units.find(([, length]) => Math.abs(distance) >= length) ?? units[5]
  const count = Math.trunc(distance / ms)
  return addSuffix
    ? appLocale.intl.formatRelativeTime(count, unit)
    : appLocale.intl.formatNumber(Math.abs(count), { style: 'unit', unit, unitDisplay: 'long' })
}
