/*
 * Picks an exchange pair by rank: a complete tvPlatform wins, then a fixed pair for the coin, then
 * the first ticker that readTicker accepts. The order of the tickers decides, not that of the
 * exchanges list. On undefined, TokenPriceChart draws its own line.
 */
import type { ExchangePair } from '@kit/components/TradingView'
import type { MarketTicker } from '@shared/types/marketCoin'

const exchanges = [
  'binance',
  'bybit',
  'mexc',
  'bitgit',
  'coinbase',
  'bitfinex',
  'kraken',
  'okx',
  'gate',
  'kucoin',
]
const quoteTargets = ['USD', 'USDT', 'USDC']

/** Most of what is traded against these says nothing of their own price. */
const fixedPairs = new Map<string, ExchangePair>([
  ['tether', { identifier: 'COINBASE', baseToken: 'USDT', targetToken: 'USD' }],
  ['usd-coin', { identifier: 'KRAKEN', baseToken: 'USDC', targetToken: 'USD' }],
])

const readTicker = ({ base, target, market }: MarketTicker): ExchangePair | undefined => {
  if (!quoteTargets.includes(target)) return undefined
  const pair = { baseToken: base, targetToken: target }
  if (exchanges.includes(market.identifier)) {
    return { ...pair, identifier: market.identifier === 'gate' ? 'GATEIO' : market.identifier }
  }
  // An identifier that isn't listed gets a second chance by name: "KraKen" is found as kraken.
  const name = market.name.toLowerCase()
  return exchanges.includes(name) ? { ...pair, identifier: name } : undefined
}

/** The exchange elsewhere whose chart stands for a coin, if there is one. */
export const findExchangePair = ({
  coinGeckoId,
  tickers = [],
  tvPlatform,
}: {
  coinGeckoId: string
  tickers?: readonly MarketTicker[]
  tvPlatform?: Partial<ExchangePair>
}): ExchangePair | undefined => {
  const { identifier, baseToken, targetToken } = tvPlatform ?? {}
  // A preset that lacks one of its three parts is ignored as a whole, not completed from the
  // tickers.
  if (identifier && baseToken && targetToken) return { identifier, baseToken, targetToken }
  // Stands before the fixed pairs, so even tether has no pair without tickers.
  if (tickers.length === 0) return undefined
  const fixed = fixedPairs.get(coinGeckoId)
  if (fixed) return fixed
  for (const ticker of tickers) {
    const pair = readTicker(ticker)
    if (pair) return pair
  }
  return undefined
}
