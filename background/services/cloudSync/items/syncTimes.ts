/** To be stored: devices whose clocks disagree must put their changes into one order, also while they are offline. */
export const getClockOffset = ({
  serverTime,
  localTime,
}: {
  serverTime: number
  /** When the answer with the server's time came. */
  localTime: number
}): number => serverTime - localTime

/** The server's time, carried on. A change is always later than what it replaces, else the old version would win. */
export const getChangeTime = ({
  localTime,
  clockOffset = 0,
  replacedTime = 0,
}: {
  localTime: number
  clockOffset?: number
  replacedTime?: number
}): number => Math.max(localTime + clockOffset, replacedTime + 1)
