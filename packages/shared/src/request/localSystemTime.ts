import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

export enum ELocalSystemTimeStatus {
  VALID = 'VALID',
  INVALID = 'INVALID',
  UNKNOWN = 'UNKNOWN',
}

/** When this version was built; the floor holds for a build made on a wrong clock. */
const builtAt = 1_767_850_587_098
const floor = 1_747_527_766_656
const lowestTrustedTime = Math.max(builtAt, floor)

/** A reply carries the time at which it was written: out of a cache it is somewhat old, but never ahead. */
const mostAheadOfReply = getTimeDurationMs({ minute: 30 })
const mostBehindReply = getTimeDurationMs({ minute: 5 })

class LocalSystemTime {
  systemTimeStatus = ELocalSystemTimeStatus.UNKNOWN
  /** Milliseconds since 1970, and so is the device's own time at that moment. */
  lastServerTime?: number
  lastLocalTime?: number

  /** Whether it can be a server's time at all. */
  isTimeValid({ time }: { time: unknown }): boolean {
    return typeof time === 'number' && time >= lowestTrustedTime
  }

  handleServerResponseDate({ headerDate }: { headerDate: string }): void {
    const serverTime = Date.parse(headerDate)
    if (!this.isTimeValid({ time: serverTime })) return
    const localTime = Date.now()
    const ahead = localTime - serverTime
    const agrees = ahead <= mostAheadOfReply && -ahead <= mostBehindReply
    this.systemTimeStatus = agrees ? ELocalSystemTimeStatus.VALID : ELocalSystemTimeStatus.INVALID
    this.lastServerTime = serverTime
    this.lastLocalTime = localTime
  }

  /** By a fast clock, what still holds would be over. A slow one only has the user wait. */
  getEarliestNow(): number {
    const { lastLocalTime = 0, lastServerTime = 0 } = this
    return Date.now() - Math.max(lastLocalTime - lastServerTime, 0)
  }
}

/** Whether the device's clock agrees with the replies of servers. */
export const localSystemTime = new LocalSystemTime()
