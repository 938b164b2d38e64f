export type LocaleFacts = {
  /** Language tags, the preferred one first; never empty. */
  languages: readonly [string, ...string[]]
  /** Two letters, or nothing when it can't be told. */
  region: string | undefined
  calendar: string
  timeZone: string
  /** 1 is Monday, 7 is Sunday. */
  firstDayOfWeek: number
  decimalSeparator: string
  groupingSeparator: string
  uses24HourClock: boolean
}

/** What the user chose in the system; it can change while the app is in the background. */
export type Locale = { current: () => LocaleFacts }
