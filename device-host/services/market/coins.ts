/*
 * Shows the tokens traded on the served chains as coins: in lists, in a search, one by one and as
 * charts. Each coin's id is made of its network and contract, so any call can find the token again
 * from the id alone and no table of ids is kept. Lists and details pass through toCoin, while
 * sparklines and charts are read from the token's book of prices. Books count in seconds and
 * dollars; charts give milliseconds and the currency asked for.
 */
import type { MarketCoin } from '@shared/types/marketCoin'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import type { TokenBook } from '../../chains/TokenMarket'
import { dollarIn } from '../currencies'
import type { Call, CallContext } from '../Service'
import { openExchange, readToken } from '../swap/readInput'
import { refuse } from '../wallet/readInput'
import { describeMarketTokens } from './describeMarketTokens'
import { findTokens, listTradedTokens } from './listMarkets'

const day = 86_400

/** What the search shows before anybody has typed. */
const trending = 'kelvra-search-trending'

/** Coins go by names of this server's own. */
const idOf = ({ networkId, address }: { networkId: string; address: string }) =>
  `${networkId}_${address || 'native'}`

/**
 * The reverse of idOf: 'evm--31337_native' gives the network evm--31337 and an empty address,
 * which stands for the chain's coin. An id without an underscore is refused.
 */
const openCoin = async ({ input: { id }, chains }: Pick<CallContext, 'input' | 'chains'>) => {
  const [networkId, name = ''] = String(id).split('_')
  if (!name) refuse(`There is no coin ${String(id)}`)
  const { served, exchange } = await openExchange({ input: { networkId }, chains })
  const token = await readToken({ chain: served, value: name === 'native' ? '' : name })
  return { served, exchange, token }
}

const toCoin = (token: MarketTokenDetail): MarketCoin => ({
  coingeckoId: idOf(token),
  name: token.name,
  symbol: token.symbol,
  image: token.logoUrl,
  nativeOf: token.isNative ? token.networkId : undefined,
  price: token.price,
  priceChangePercentage24H: token.priceChange24hPercent ?? '0',
  totalVolume: token.volume24h ?? '0',
  marketCap: token.marketCap,
  lastUpdated: token.lastUpdated,
})

/**
 * The last price set at or before the time. A time before the first price gets the first one, and
 * only a book without prices gives undefined. This needs prices sorted with the oldest first.
 */
const priceAt = ({ book: { prices }, time }: { book: TokenBook; time: number }) =>
  (prices.findLast((moment) => moment.time <= time) ?? prices[0])?.price

export const fetchMarketCategories: Call<'fetchMarketCategories'> = async (context) => [
  { categoryId: trending, name: 'Trending', coingeckoIds: (await listTradedTokens(context)).map(idOf) },
]

export const fetchMarketCoins: Call<'fetchMarketCoins'> = async ({ input, chains, currency }) => {
  // Ids win over the category. Without them, only the trending category has coins, and any other
  // gives an empty list.
  const ids =
    typeof input.ids === 'string' && input.ids ? decodeURIComponent(input.ids).split(',') : undefined
  if (!ids && input.category !== trending) return []
  const coins = (await listTradedTokens({ chains, currency }))
    .map(toCoin)
    .filter(({ coingeckoId }) => !ids || ids.includes(coingeckoId))
  if (String(input.sparkline) !== 'true') return coins
  // A count that is missing, zero or no number becomes 100, and 1000 is the most.
  const count = Math.min(Number(input.sparklinePoints) || 100, 1000)
  return Promise.all(
    coins.map(async (coin) => {
      const { exchange, token } = await openCoin({ input: { id: coin.coingeckoId }, chains })
      const [book] = await exchange.market.readBooks([token])
      if (!book) return coin
      // The points are a count-th of a week apart and end exactly now. With 7 points the first
      // lies 6 days back, not 7.
      const times = Array.from(
        { length: count },
        (_, place) => book.now - (7 * day * (count - 1 - place)) / count,
      )
      const prices = times.map((time) => priceAt({ book, time })?.times(dollarIn(currency)).toNumber() ?? 0)
      return { ...coin, sparkline: prices }
    }),
  )
}

export const fetchMarketCoinDetail: Call<'fetchMarketCoinDetail'> = async ({ input, chains, currency }) => {
  const { served, exchange, token } = await openCoin({ input, chains })
  // A contract that is no token is left out of the answer, so an empty list means there is no such
  // coin.
  const [found] = await describeMarketTokens({ served, exchange, contracts: [token], currency })
  if (!found) return refuse(`There is no coin ${String(input.id)}`)
  const { networkId, address, isNative } = found
  const coin = toCoin(found)
  return {
    name: coin.name,
    symbol: coin.symbol,
    image: coin.image,
    stats: {
      currentPrice: coin.price,
      lastUpdated: coin.lastUpdated,
      volume24h: coin.totalVolume,
      marketCap: coin.marketCap,
      performance: { priceChangePercentage24h: coin.priceChangePercentage24H },
    },
    detailPlatforms: {
      [networkId]: {
        kelvraNetworkId: networkId,
        coingeckoNetworkId: networkId,
        contract_address: address,
        tokenAddress: address,
        isNative,
        hideContractAddress: isNative,
      },
    },
    platforms: { [networkId]: address },
    tickers: [],
  }
}

export const searchMarketCoins: Call<'searchMarketCoins'> = async (context) =>
  (await findTokens(context)).map(toCoin)

/** The price at the beginning, each that followed, and that of now. */
export const fetchMarketCoinChart: Call<'fetchMarketCoinChart'> = async ({ input, chains, currency }) => {
  const { exchange, token } = await openCoin({ input, chains })
  const [book] = await exchange.market.readBooks([token])
  const first = book?.prices[0]
  const latest = book?.prices.at(-1)
  if (!book || !first || !latest) return []
  // Infinity puts the start below any time, so 'max' begins at the first price. The check is
  // written with a negation to refuse NaN as well, which no comparison would catch.
  const days = input.days === 'max' ? Infinity : Number(input.days)
  if (!(days > 0)) return refuse('days must be a number or "max"')
  // A chart never begins before the first price: for a token first priced 2 days ago, 30 days give
  // 2.
  const start = Math.max(book.now - days * day, first.time)
  const before = priceAt({ book, time: start }) ?? first.price
  // The filter leaves out a price set exactly at the start, as the first point already has it. The
  // last point repeats the latest price so that the line reaches the present.
  const points = [
    { time: start, price: before },
    ...book.prices.filter(({ time }) => time > start),
    { time: book.now, price: latest.price },
  ]
  const dollar = dollarIn(currency)
  return points.map(({ time, price }) => [time * 1000, price.times(dollar).toNumber()])
}
