/*
 * Turns trades of one token into the rows that a page shows, with the symbols read from the chain
 * and the prices in the currency asked for.
 */
import type BigNumber from 'bignumber.js'
import type { MarketTokenTransaction } from '@shared/types/marketToken'
import type { ServedChain } from '../../chains/gatherChains'
import type { TokenTrade } from '../../chains/TokenMarket'

/** In the same order. */
export const describeTrades = async ({
  served,
  token,
  dollar,
  trades,
}: {
  served: ServedChain
  token: string
  dollar: BigNumber
  trades: readonly TokenTrade[]
}): Promise<MarketTokenTransaction[]> => {
  // The set asks for each contract once, however many trades share it. A contract the chain
  // doesn't know gets an empty symbol.
  const contracts = [...new Set([token, ...trades.map(({ other }) => other.token)])]
  const known = await (await served.open()).readTokens({ contracts })
  const symbolOf = (contract: string) =>
    known.find(({ info }) => info.address === contract)?.info.symbol ?? ''
  return trades.map(({ id, txId, isBuy, trader, isSimulated, time, amount, price, other, value }) => {
    const own = {
      address: token,
      symbol: symbolOf(token),
      amount: amount.toFixed(),
      price: price.times(dollar).toFixed(),
    }
    const counterpart = {
      address: other.token,
      symbol: symbolOf(other.token),
      amount: other.amount.toFixed(),
      price: other.price.times(dollar).toFixed(),
    }
    // A trade runs from what was given to what was received, so a purchase has the token in 'to'
    // and a sale in 'from'. The volume is not multiplied by dollar and stays the same in every
    // currency.
    return {
      id,
      hash: txId,
      type: isBuy ? 'buy' : 'sell',
      owner: trader,
      isSimulated,
      from: isBuy ? counterpart : own,
      to: isBuy ? own : counterpart,
      timestamp: time * 1000,
      volumeUSD: value.toFixed(),
    }
  })
}
