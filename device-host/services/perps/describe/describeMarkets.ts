/*
 * Describes the markets for clients: their rules, their middle prices, the last day's figures and
 * the grouped order book. Prices and open sizes come from the engine, while volumes and
 * yesterday's price also draw on the followed market's book. The middle price is found in one
 * place, so the list of mids and the contexts agree.
 */
import type { L2BookResponse, MetaAndAssetCtxsResponse, MetaResponse } from '@nktkas/hyperliquid/api/info'
import { BigNumber } from 'bignumber.js'
import { findMarket, markets, roundPrice } from '../engine/markets'
import { fundingRate, type PerpsEngine } from '../engine/PerpsEngine'
import type { Perps } from '../Perps'
import { listTrades } from './listTrades'

type Context = MetaAndAssetCtxsResponse[1][number]

const daySeconds = 86_400
const shownLevels = 20

/**
 * Each market points to its margin table by marginTableId, so both lists have to be made from the
 * same markets.
 */
export const describeMeta = (): MetaResponse => ({
  universe: markets.map(({ name, szDecimals, maxLeverage, marginTableId }) => ({
    name,
    szDecimals,
    maxLeverage,
    marginTableId,
  })),
  marginTables: markets.map(({ marginTableId, marginTiers }) => [
    marginTableId,
    {
      description: '',
      marginTiers: marginTiers.map(({ lowerBound, maxLeverage }) => ({
        lowerBound: lowerBound.toFixed(1),
        maxLeverage,
      })),
    },
  ]),
  collateralToken: 0,
})

/** The best price of each side. */
const findBestPrices = (engine: PerpsEngine, coin: string) =>
  engine
    .getBook(coin)
    .listLevels()
    .flatMap(([best]) => (best ? [best.px] : []))

/**
 * An empty side gives no price, so two prices mean that both sides have orders. With fewer there
 * is no middle, and the mark stands in.
 */
function findMid(engine: PerpsEngine, coin: string): string {
  const best = findBestPrices(engine, coin)
  return best.length === 2
    ? BigNumber.sum(...best)
        .div(2)
        .toFixed()
    : engine.markOf(coin).toFixed()
}

export const describeMids = (engine: PerpsEngine): Record<string, string> =>
  Object.fromEntries(markets.map(({ name }) => [name, findMid(engine, name)]))

/** Yesterday's price is that of the market whose price is followed. */
export function describeContext(perps: Pick<Perps, 'engine' | 'books' | 'histories'>, coin: string): Context {
  const { engine, books } = perps
  const book = books.get(coin)
  // The day is counted back in seconds from the book's own clock. Without a book, since lies
  // before 1970 and no trade is too old.
  const since = (book?.now ?? 0) - daySeconds
  const trades = listTrades(perps, coin).filter(({ time }) => time > since)
  // The last price from before the day began is wanted, so findLast relies on prices being oldest
  // first. If the book doesn't reach back that far its first price serves, and without any price
  // the mark does.
  const before = book?.prices.findLast(({ time }) => time <= since) ?? book?.prices[0]
  const mark = engine.markOf(coin)
  const sizes = [...engine.accounts.values()].map(
    ({ positions }) => positions.get(coin)?.size ?? new BigNumber(0),
  )
  // The leading 0 gives sum something to add when nobody has a position; without arguments it
  // would give NaN.
  const longs = BigNumber.sum(0, ...sizes.filter((size) => size.gt(0)))
  const shorts = BigNumber.sum(0, ...sizes.filter((size) => size.lt(0))).abs()
  const best = findBestPrices(engine, coin)
  return {
    prevDayPx: roundPrice(findMarket(coin), before?.price ?? mark).toFixed(),
    dayNtlVlm: BigNumber.sum(0, ...trades.map(({ value }) => value)).toFixed(2),
    dayBaseVlm: BigNumber.sum(0, ...trades.map(({ amount }) => amount)).toFixed(4),
    markPx: mark.toFixed(),
    midPx: findMid(engine, coin),
    oraclePx: mark.toFixed(),
    funding: new BigNumber(fundingRate).toFixed(),
    // Whoever trades with a maker has the other side with him.
    openInterest: BigNumber.max(longs, shorts).toFixed(),
    premium: '0.0',
    impactPxs: best.length === 2 ? best : null,
  }
}

export const describeContexts = (perps: Perps): Context[] =>
  markets.map(({ name }) => describeContext(perps, name))

/** Rounded to so many figures, the last of them to 2 or 5 where that is asked for. */
export function describeBook(
  { engine, now }: Pick<Perps, 'engine' | 'now'>,
  { coin, nSigFigs, mantissa }: { coin: string; nSigFigs?: number | null; mantissa?: number | null },
): NonNullable<L2BookResponse> {
  // The step follows from the size of the price. With 3 figures, 12345 has a step of 100, so a bid
  // goes to 12300 and an ask to 12400. A mantissa of 5 makes the step 500, and they go to 12000
  // and 12500. Rounding apart keeps grouped bids and asks from crossing.
  const group = (price: BigNumber, isBuy: boolean) => {
    if (!nSigFigs) return price
    const step = new BigNumber(mantissa ?? 1).shiftedBy((price.e ?? 0) + 1 - nSigFigs)
    const mode = isBuy ? BigNumber.ROUND_DOWN : BigNumber.ROUND_UP
    return price.div(step).integerValue(mode).times(step)
  }
  // Orders are grouped before the cut, so the 20 levels shown are grouped ones. Both sides come
  // with the best price first, and the cut drops the farthest.
  const [bids = [], asks = []] = engine.getBook(coin).listLevels(group)
  return { coin, time: now(), levels: [bids.slice(0, shownLevels), asks.slice(0, shownLevels)] }
}
