/*
 * Turns one mark price into a ladder of bids and asks, each a fixed share away from it, and hands
 * the whole ladder to the engine in one call.
 */
import { BigNumber } from 'bignumber.js'
import { findMarket, roundPrice } from './engine/markets'
import type { PerpsEngine } from './engine/PerpsEngine'

/** How far from the price, and for how many dollars. */
const levels = [
  [0.0001, 2000],
  [0.0003, 5000],
  [0.0006, 10_000],
  [0.001, 20_000],
  [0.0015, 40_000],
  [0.002, 80_000],
  [0.003, 150_000],
  [0.005, 300_000],
  [0.01, 600_000],
  [0.02, 2_000_000],
] as const

/** Simulated makers buy and sell around the price. */
export function quoteMarket(engine: PerpsEngine, coin: string, mark: BigNumber): void {
  const market = findMarket(coin)
  const sides = [true, false].flatMap((isBuy) =>
    levels.map(([distance, dollars]) => {
      // Rounding goes away from the mark, so a coarse price step can't bring a bid and an ask
      // together: at a mark of 2000 the nearest are 1999.8 and 2000.2 before rounding.
      const mode = isBuy ? BigNumber.ROUND_DOWN : BigNumber.ROUND_UP
      const price = roundPrice(market, mark.times(isBuy ? 1 - distance : 1 + distance), mode)
      return { isBuy, price, size: new BigNumber(dollars).div(price).decimalPlaces(market.szDecimals) }
    }),
  )
  engine.quote(coin, sides)
}
