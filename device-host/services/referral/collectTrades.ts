/*
 * Goes through the fills after the stored mark and shares their fees, all within one change of the
 * book.
 */
import BigNumber from 'bignumber.js'
import { listFills } from '../perps/listFills'
import type { ReferralBook } from './openReferralBook'

/** Shares the fees of the trades that came since the last look. */
export const collectTrades = (book: ReferralBook): Promise<void> =>
  book.change(({ perps, marks, share }) => {
    let seen = marks.get('trades')
    const before = seen
    for (const { key, user, fill } of listFills(perps, seen)) {
      // Moves on even where there is no fill, so such a key isn't visited again next time.
      seen = key
      if (!fill) continue
      const { px, sz, fee, time } = fill
      const volume = new BigNumber(px).times(sz).toFixed()
      share({ networkId: 'evm--1', address: user }, { time, volume, base: new BigNumber(fee) })
    }
    // Without new keys nothing is written.
    if (seen !== undefined && seen !== before) marks.putSync('trades', seen)
  })
