import type BigNumber from 'bignumber.js'
import type { TokenDetail } from '@shared/types/serverToken'
import type { ServedChain } from '../chains/gatherChains'
import { dollarIn } from './currencies'
import { measureDay } from './market/measureActivity'
import { findBridge } from './swap/bridge/settings'

type TokenPrice = {
  price: BigNumber
  /** Of the last 24 hours, in percent. */
  change: number
}

/** Of tokens, in the page's currency, by contract; the empty one is the chain's coin. */
export type TokenPrices = ReadonlyMap<string, TokenPrice>

/** Who can't be asked knows none: a balance without a price is better than no balance. */
const readExchange = async (served: ServedChain): Promise<TokenPrices> => {
  if (!served.hasExchange) return new Map()
  try {
    const exchange = await (await served.open()).openExchange?.()
    if (!exchange) return new Map()
    const { tokens, market, receipts } = exchange
    const [prices, books] = await Promise.all([exchange.readPrices(), market.readBooks(tokens)])
    const changes = new Map(books.map((book, place) => [tokens[place], measureDay(book).toNumber()]))
    const known = new Map(
      [...prices].map(([contract, price]) => [contract, { price, change: changes.get(contract) ?? 0 }]),
    )
    const worth = [...receipts].flatMap(([receipt, token]) => {
      const price = known.get(token)
      return price ? [[receipt, price] as const] : []
    })
    return new Map([...known, ...worth])
  } catch {
    return new Map()
  }
}

/** What the chain's exchange makes of its tokens, or a bridge of its coin. Elsewhere nobody knows any price. */
export const readPrices = async ({
  served,
  chains,
  currency,
}: {
  served: ServedChain
  chains: readonly ServedChain[]
  currency?: string
}): Promise<TokenPrices> => {
  const dollar = dollarIn(currency)
  const own = await readExchange(served)
  if (own.size > 0) {
    return new Map(
      [...own].map(([contract, { price, change }]) => [contract, { price: price.times(dollar), change }]),
    )
  }
  const bridge = findBridge(served.network.id)
  const other = chains.find(({ network }) => network.id === bridge?.toNetworkId)
  const coin = other && (await readExchange(other)).get('')
  if (!bridge || !coin) return new Map()
  return new Map([['', { ...coin, price: coin.price.times(bridge.rate).times(dollar) }]])
}

export const withPrice = ({ detail, prices }: { detail: TokenDetail; prices: TokenPrices }): TokenDetail => {
  const found = prices.get(detail.info.address)
  if (!found) return detail
  const { price, change } = found
  const { balanceParsed } = detail
  const fiatValue = balanceParsed === undefined ? undefined : price.times(balanceParsed).toFixed()
  return { ...detail, price: price.toFixed(), price24h: change, fiatValue }
}
