/*
 * Describes the tokens that one exchange deals in, then filters them by liquidity, sorts them and
 * cuts out a page. `total` is counted after filtering and before paging, so a caller can tell how
 * many pages there are.
 */
import BigNumber from 'bignumber.js'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import type { Call } from '../Service'
import { openExchange } from '../swap/readInput'
import { describeMarketTokens } from './describeMarketTokens'

const sortKeys: Record<string, (token: MarketTokenDetail) => string | undefined> = {
  liquidity: ({ liquidity }) => liquidity,
  mc: ({ marketCap }) => marketCap,
  v24hUSD: ({ volume24h }) => volume24h,
}

/** By what was traded lately, unless something else is asked for. */
export const fetchMarketTokenList: Call<'fetchMarketTokenList'> = async ({ input, chains, currency }) => {
  const { served, exchange } = await openExchange({ input, chains })
  const all = await describeMarketTokens({ served, exchange, contracts: exchange.tokens, currency })
  const { minLiquidity, maxLiquidity } = input
  // Both comparisons are negated, so a liquidity that reads as NaN is kept. A maximum of 0 or ''
  // means no maximum.
  const tokens = all.filter(
    ({ liquidity }) =>
      !(Number(liquidity) < Number(minLiquidity || 0)) &&
      !(Number(liquidity) > Number(maxLiquidity || Infinity)),
  )
  const readKey = sortKeys[String(input.sortBy)] ?? sortKeys.v24hUSD
  // The comparison below takes b before a, so 1 puts the largest first.
  const direction = input.sortType === 'asc' ? -1 : 1
  const sorted = tokens.toSorted(
    (a, b) => direction * (new BigNumber(readKey?.(b) ?? 0).comparedTo(readKey?.(a) ?? 0) ?? 0),
  )
  const limit = Number(input.limit) || 20
  // Pages count from 1: page 3 with a limit of 20 starts at 40.
  const start = ((Number(input.page) || 1) - 1) * limit
  return { list: sorted.slice(start, start + limit), total: sorted.length }
}
