import type { LocaleFacts } from '../ports/locale'

/** Older engines have a property, newer ones a method; where neither is there, weeks begin on Monday. */
function firstDayOfWeek(locale: Intl.Locale): number {
  const info: unknown =
    'getWeekInfo' in locale && typeof locale.getWeekInfo === 'function'
      ? locale.getWeekInfo()
      : 'weekInfo' in locale && locale.weekInfo
  const day = typeof info === 'object' && info && 'firstDay' in info ? info.firstDay : undefined
  return typeof day === 'number' ? day : 1
}

export function describeLocale({ languages }: Pick<LocaleFacts, 'languages'>): LocaleFacts {
  const [language] = languages
  const locale = new Intl.Locale(language).maximize()
  const numberParts = new Intl.NumberFormat(language).formatToParts(1234567.8)
  const separator = (type: 'decimal' | 'group') => numberParts.find((part) => part.type === type)?.value ?? ''
  const { calendar, timeZone, hourCycle } = new Intl.DateTimeFormat(language, {
    hour: 'numeric',
  }).resolvedOptions()
  return {
    languages,
    region: locale.region,
    calendar,
    timeZone,
    firstDayOfWeek: firstDayOfWeek(locale),
    decimalSeparator: separator('decimal'),
    groupingSeparator: separator('group'),
    uses24HourClock: hourCycle === 'h23' || hourCycle === 'h24',
  }
}
