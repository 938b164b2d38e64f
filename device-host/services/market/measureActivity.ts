/*
 * Works out how a token's price moved and what was traded, over four ranges that end at the book's
 * `now`. Change comes from the prices and the rest from the trades, and the results are merged
 * into one flat object whose keys carry the range, such as `volume4h`.
 */
import BigNumber from 'bignumber.js'
import type { MarketActivity } from '@shared/types/marketToken'
import type { TokenBook, TokenTrade } from '../../chains/TokenMarket'

const day = 86_400
const ranges = { '1h': 3600, '4h': 4 * 3600, '8h': 8 * 3600, '24h': day }

/** In percent. A token that is younger than the range has changed since its first price. */
const measureChange = ({ book: { now, prices }, seconds }: { book: TokenBook; seconds: number }) => {
  // Takes the last price at or before the start of the range, which relies on prices being sorted
  // from old to new.
  const then = prices.findLast(({ time }) => time <= now - seconds) ?? prices[0]
  const latest = prices.at(-1)
  if (!then || !latest) return new BigNumber(0)
  // From 80 to 84 gives 84 / 80 - 1 = 0.05, so 5.
  return latest.price.div(then.price).minus(1).times(100).decimalPlaces(4)
}

export const measureDay = (book: TokenBook): BigNumber => measureChange({ book, seconds: day })

/** Values are in a currency of which `dollar` buys one dollar. */
export const measureActivity = ({ book, dollar }: { book: TokenBook; dollar: BigNumber }): MarketActivity => {
  const sum = (trades: readonly TokenTrade[]) =>
    BigNumber.sum(0, ...trades.map(({ value }) => value))
      .times(dollar)
      .toFixed()
  const measured = Object.entries(ranges).map(([range, seconds]) => {
    // A trade exactly at the start is left out, while a price of that moment counts as the
    // starting one above.
    const trades = book.trades.filter(({ time }) => time > book.now - seconds)
    const buys = trades.filter(({ isBuy }) => isBuy)
    const sells = trades.filter(({ isBuy }) => !isBuy)
    return {
      values: {
        [`priceChange${range}Percent`]: measureChange({ book, seconds }).toFixed(),
        [`volume${range}`]: sum(trades),
        [`vBuy${range}`]: sum(buys),
        [`vSell${range}`]: sum(sells),
      },
      counts: {
        [`trade${range}Count`]: trades.length,
        [`buy${range}Count`]: buys.length,
        [`sell${range}Count`]: sells.length,
        [`uniqueWallet${range}`]: new Set(trades.map(({ trader }) => trader)).size,
      },
    }
  })
  // No key occurs in two ranges, so nothing is overwritten in the merge.
  const values: Record<string, string> = Object.assign({}, ...measured.map((one) => one.values))
  const counts: Record<string, number> = Object.assign({}, ...measured.map((one) => one.counts))
  return { ...values, ...counts }
}
