/**
 * The server's time, carried on by the device's clock: clocks that disagree would let an older change win. A change is
 * always later than what it replaces, or it would get lost.
 */
export const getChangeTime = ({
  localTime,
  clockOffset = 0,
  replacedTime = 0,
}: {
  localTime: number
  /** How far the server's time was ahead when it was last known. To be stored, for changes made offline. */
  clockOffset?: number
  replacedTime?: number
}): number => Math.max(localTime + clockOffset, replacedTime + 1)
