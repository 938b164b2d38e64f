import { appLocale } from '@shared/locale/appLocale'
import { measureDistance } from './formatDistanceStrict'

/** How long ago it was, as short as the language has it: "5m ago". */
export function formatRelativeTimeAbbr(timestamp: number, now = Date.now()): string {
  // Clocks differ by a little: nothing that has happened lies ahead.
  const { count, unit } = measureDistance(Math.min(timestamp - now, -1))
  return appLocale.intl.formatRelativeTime(count, unit, { style: 'narrow' })
}
