import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

/** Long enough to read a device's screens, and for a payment to get through a bad connection. */
const lifetimeSecs = BigInt(getTimeDurationMs({ minute: 10 }) / 1000)

/** When a transaction that is signed now runs out, in whole seconds since 1970. */
export const getExpirationTimestampSecs = (nowSecs = BigInt(Math.floor(Date.now() / 1000))): bigint =>
  nowSecs + lifetimeSecs
