import { appLocale } from '@shared/locale/appLocale'

type FormatDateOptions = {
  hideSeconds?: boolean
  /** The date alone. */
  hideTimeForever?: boolean
}

/** A date and time as the user's language writes them. */
export function formatDate(
  date: Date | number | string,
  { hideSeconds, hideTimeForever }: FormatDateOptions = {},
): string {
  return appLocale.intl.formatDate(date, {
    dateStyle: 'medium',
    timeStyle: hideTimeForever ? undefined : hideSeconds ? 'short' : 'medium',
  })
}
