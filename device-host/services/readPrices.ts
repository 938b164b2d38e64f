import type BigNumber from 'bignumber.js'
import type { TokenDetail } from '@shared/types/serverToken'
import type { ServedChain } from '../chains/gatherChains'
import { dollarIn } from './currencies'
import { findBridge } from './swap/bridge/settings'

/** Of tokens, in the page's currency, by contract; the empty one is the chain's coin. */
export type TokenPrices = ReadonlyMap<string, BigNumber>

/** Who can't be asked knows none: a balance without a price is better than no balance. */
const readExchange = async (served: ServedChain): Promise<TokenPrices> => {
  if (!served.hasExchange) return new Map()
  try {
    const exchange = await (await served.open()).openExchange?.()
    return (await exchange?.readPrices()) ?? new Map()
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
  if (own.size > 0) return new Map([...own].map(([contract, price]) => [contract, price.times(dollar)]))
  const bridge = findBridge(served.network.id)
  const other = chains.find(({ network }) => network.id === bridge?.toNetworkId)
  const price = other && (await readExchange(other)).get('')
  return new Map(bridge && price ? [['', price.times(bridge.rate).times(dollar)]] : [])
}

export const withPrice = ({ detail, prices }: { detail: TokenDetail; prices: TokenPrices }): TokenDetail => {
  const price = prices.get(detail.info.address)
  if (!price) return detail
  const { balanceParsed } = detail
  const fiatValue = balanceParsed === undefined ? undefined : price.times(balanceParsed).toFixed()
  return { ...detail, price: price.toFixed(), fiatValue }
}
