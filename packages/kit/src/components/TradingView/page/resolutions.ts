import type { Period } from 'klinecharts'
import { ETVIntervalSelect } from '@shared/logger/scopes/dexEnums'

const day = 86_400

export type Resolution = { name: ETVIntervalSelect; interval: string; seconds: number; period: Period }

/** How wide a candle may be. */
export const resolutions: readonly Resolution[] = [
  { name: ETVIntervalSelect.OneMin, interval: '1m', seconds: 60, period: { type: 'minute', span: 1 } },
  { name: ETVIntervalSelect.FifteenMin, interval: '15m', seconds: 900, period: { type: 'minute', span: 15 } },
  { name: ETVIntervalSelect.OneHour, interval: '1H', seconds: 3600, period: { type: 'hour', span: 1 } },
  { name: ETVIntervalSelect.FourHour, interval: '4H', seconds: 14_400, period: { type: 'hour', span: 4 } },
  { name: ETVIntervalSelect.Day, interval: '1D', seconds: day, period: { type: 'day', span: 1 } },
  { name: ETVIntervalSelect.Week, interval: '1W', seconds: 7 * day, period: { type: 'week', span: 1 } },
]

/** When the candle began that a time belongs to. Weeks begin on Monday, and 1970 began on a Thursday. */
export const startOfCandle = ({ seconds }: Pick<Resolution, 'seconds'>, time: number): number =>
  time - ((time - (seconds === 7 * day ? 4 * day : 0)) % seconds)
