/*
 * Splits a time range into consecutive requests of equal width, small enough for the server's
 * limit on candles.
 */
import { KelvraLocalError } from '@shared/errors'

type RequestSlice = { from: number; to: number; interval: string }

const day = 86_400
const lengths: Record<string, number> = { m: 60, H: 3600, D: day, W: 7 * day, M: 30 * day, y: 365 * day }
const longestRange = 5 * 365 * day
const mostNativeCandles = 200
const mostCandles = 2000

const readLength = (interval: string): number => {
  const [, count, unit = ''] = /^(\d+)([mHDWMy])$/.exec(interval) ?? []
  // Nothing fits into a length of 0: the slices would never end.
  if (!Number(count)) throw new KelvraLocalError(`Invalid interval format: ${interval}`)
  return Number(count) * lengths[unit]
}

/** Parts of a range that the server answers one by one. In seconds. */
export const sliceRequest = (
  interval: string,
  from: number,
  to: number,
  { isNativeToken = false }: { isNativeToken?: boolean } = {},
): RequestSlice[] => {
  // Cuts off the old end, never the new one.
  const start = Math.max(from, to - longestRange)
  const candles = Math.ceil((to - start) / readLength(interval))
  // Seven days and 5 seconds of `1m` are 10,081 candles, begun ones included: 6 slices of up to
  // 2000.
  const count = Math.ceil(candles / (isNativeToken ? mostNativeCandles : mostCandles))
  if (count <= 1) return [{ from: start, to, interval }]
  // Rounded down, so the last slice ends at `to` itself: 604,805 seconds in 6 steps of 100,800
  // leave it 5 seconds longer.
  const step = Math.floor((to - start) / count)
  return Array.from({ length: count }, (_, at) => ({
    from: start + at * step,
    to: at === count - 1 ? to : start + (at + 1) * step,
    interval,
  }))
}
