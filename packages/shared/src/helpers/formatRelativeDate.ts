import { appLocale } from '@shared/locale/appLocale'
import { formatDate } from './formatDate'
import { getTimeDurationMs } from './timingHelpers'

const startOfDay = (time: Date | number) => new Date(time).setHours(0, 0, 0, 0)

/** The day as people call it: today, yesterday, else its date. */
export function formatRelativeDate(time: Date | number): string {
  // Rounded: a day with a change of the clocks has 23 or 25 hours.
  const days = Math.round((startOfDay(time) - startOfDay(Date.now())) / getTimeDurationMs({ day: 1 }))
  if (days !== 0 && days !== -1) return formatDate(time, { hideTimeForever: true })
  const { locale } = appLocale.intl
  const name = new Intl.RelativeTimeFormat(locale, { numeric: 'auto' }).format(days, 'day')
  const [first = ''] = name
  return first.toLocaleUpperCase(locale) + name.slice(first.length)
}
