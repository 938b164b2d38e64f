/*
 * Makes marks of the user's trades and plans what to send when they change. Both lists run from
 * the newest to the oldest, so new trades are expected at the front, with the known ones unchanged
 * behind them.
 */
import type { UserFillsResponse } from '@nktkas/hyperliquid/api/info'
import { EMarksUpdateOperationEnum, type MarksUpdate, type TradeMark } from '../page/chartMessages'

/** The newest first, as the trades are. */
export const listMarks = (fills: UserFillsResponse, coin: string): TradeMark[] =>
  fills
    .filter((fill) => fill.coin === coin)
    .map(({ tid, time, side }) => ({
      id: String(tid),
      time: Math.floor(time / 1000),
      side: side === 'B' ? 'buy' : 'sell',
    }))

/** What makes the shown marks the wanted ones; missing where they are that already. */
export function planMarksUpdate(
  shown: readonly TradeMark[],
  wanted: readonly TradeMark[],
): MarksUpdate | undefined {
  if (wanted.length === 0) {
    return shown.length > 0 ? { operation: EMarksUpdateOperationEnum.CLEAR, marks: [] } : undefined
  }
  const added = wanted.length - shown.length
  // The shown marks have to be the end of the wanted ones: with 2, 1 shown and 3, 2, 1 wanted,
  // added is 1 and only 3 is sent. The test of added comes first, since a negative one would read
  // before the list's start and throw.
  const isKept = added >= 0 && shown.every(({ id }, at) => id === wanted[added + at].id)
  if (!isKept) return { operation: EMarksUpdateOperationEnum.REPLACE, marks: wanted }
  if (added === 0) return undefined
  return { operation: EMarksUpdateOperationEnum.INCREMENTAL, marks: wanted.slice(0, added) }
}
