import type BigNumber from 'bignumber.js'
import type { RunningChain } from '../chains/LocalChain'
import { dollarIn } from './currencies'

/** Of tokens, in the page's currency, by contract; the empty one is the chain's coin. */
export type TokenPrices = ReadonlyMap<string, BigNumber>

/** What the chain's exchange makes of its tokens. Without one nobody knows any price. */
export const readPrices = async ({
  chain,
  currency,
}: {
  chain: RunningChain
  currency?: string
}): Promise<TokenPrices> => {
  const exchange = await chain.openExchange?.()
  const dollar = dollarIn(currency)
  const prices = (await exchange?.readPrices()) ?? []
  return new Map([...prices].map(([contract, price]) => [contract, price.times(dollar)]))
}
