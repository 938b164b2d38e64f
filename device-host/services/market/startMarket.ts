/*
 * Puts the market service together: the stream made from `home`, and the table of calls by name.
 * Most calls live in modules of their own; the two written here read the place first and then hand
 * over to the shared describing or candle building. `calls` comes after the spread, so it would
 * win over a field of that name from the stream.
 */
import type { StartService } from '../Service'
import { buildCandles } from './buildCandles'
import {
  fetchMarketCategories,
  fetchMarketCoinChart,
  fetchMarketCoinDetail,
  fetchMarketCoins,
  searchMarketCoins,
} from './coins'
import { createMarketStream } from './createMarketStream'
import { describeMarketTokens } from './describeMarketTokens'
import { fetchMarketPools } from './fetchMarketPools'
import { fetchMarketTokenList } from './fetchMarketTokenList'
import { fetchMarketTokenSecurity } from './fetchMarketTokenSecurity'
import { fetchMarketTokenTransactions } from './fetchMarketTokenTransactions'
import { fetchMarketAccountPortfolio, fetchMarketTokenHolders } from './holdings'
import { findTokens } from './listMarkets'
import { fetchMarketBasicConfig, fetchMarketNetworks } from './networks'
import { readPlace } from './readPlace'

/** The market server: it tells what became of the tokens that the exchanges on the test chains deal in. */
export const startMarket: StartService = (home) => ({
  ...createMarketStream(home),
  calls: {
    fetchMarketAccountPortfolio,
    fetchMarketBasicConfig,
    fetchMarketCategories,
    fetchMarketCoinChart,
    fetchMarketCoinDetail,
    fetchMarketCoins,
    fetchMarketNetworks,
    fetchMarketPools,
    // Asks for a single contract through the same function as the lists, so that a token has the
    // same figures in both. A token that cannot be described is answered with null, not with an
    // error.
    fetchMarketTokenDetail: async (context) => {
      const { served, exchange, token } = await readPlace(context)
      const { currency } = context
      const [found] = await describeMarketTokens({ served, exchange, contracts: [token], currency })
      return found ?? null
    },
    fetchMarketTokenHolders,
    fetchMarketTokenKline: async (context) => {
      const { exchange, token, dollar } = await readPlace(context)
      const { interval, timeFrom, timeTo } = context.input
      const [book] = await exchange.market.readBooks([token])
      // The input is untyped, so it is converted before candles are built.
      const range = { interval: String(interval), from: Number(timeFrom), to: Number(timeTo) }
      // A token without a book has no trades and gets an empty chart.
      const points = buildCandles({ trades: book?.trades ?? [], dollar, ...range })
      return { points, total: points.length }
    },
    fetchMarketTokenList,
    fetchMarketTokenSecurity,
    fetchMarketTokenTransactions,
    searchMarketCoins,
    searchMarketTokens: findTokens,
  },
})
