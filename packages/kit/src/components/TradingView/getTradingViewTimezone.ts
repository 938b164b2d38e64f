/** Where the chart's days begin. Takes what the device tells of its calendars, the preferred one first. */
export const getTradingViewTimezone = (calendars: readonly { timeZone?: string | null }[]): string =>
  calendars[0]?.timeZone || new Intl.DateTimeFormat().resolvedOptions().timeZone || 'Etc/UTC'
