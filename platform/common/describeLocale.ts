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

/** Only what is read is looked up: the first look into a browser's languages takes it long. */
export function describeLocale({ languages }: Pick<LocaleFacts, 'languages'>): LocaleFacts {
  const [language] = languages
  const locale = () => new Intl.Locale(language).maximize()
  const time = () => new Intl.DateTimeFormat(language, { hour: 'numeric' }).resolvedOptions()
  const separator = (type: 'decimal' | 'group') =>
    new Intl.NumberFormat(language).formatToParts(1234567.8).find((part) => part.type === type)?.value ?? ''
  return {
    languages,
    get region() {
      return locale().region
    },
    get calendar() {
      return time().calendar
    },
    get timeZone() {
      return time().timeZone
    },
    get firstDayOfWeek() {
      return firstDayOfWeek(locale())
    },
    get decimalSeparator() {
      return separator('decimal')
    },
    get groupingSeparator() {
      return separator('group')
    },
    get uses24HourClock() {
      const { hourCycle } = time()
      return hourCycle === 'h23' || hourCycle === 'h24'
    },
  }
}
