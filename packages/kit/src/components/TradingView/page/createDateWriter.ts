import { utils, type FormatDate } from 'klinecharts'

/** Writes dates as the language does: the chart's own "03-04" is another day in each half of the world. */
export const createDateWriter = ({ locale, timeZone }: { locale: string; timeZone?: string }): FormatDate => {
  // Bengali has digits of its own, but the chart's prices are written in these.
  const day = { day: 'numeric', month: 'short', numberingSystem: 'latn', timeZone } as const
  const dates: Record<string, Intl.DateTimeFormat | undefined> = {
    'MM-DD': new Intl.DateTimeFormat(locale, day),
    'YYYY-MM-DD': new Intl.DateTimeFormat(locale, { ...day, year: 'numeric' }),
  }
  return ({ dateTimeFormat, timestamp, template }) =>
    template
      .split(' ')
      .map((part) => dates[part]?.format(timestamp) ?? utils.formatDate(dateTimeFormat, timestamp, part))
      .join(' ')
}
