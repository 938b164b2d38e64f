/*
 * Reads one transaction from its chain and adds fiat values to its fee and tokens. The account is
 * optional: without a valid address it is undefined, and the transaction is read all the same.
 */
import { readPrices } from '../readPrices'
import type { Call } from '../Service'
import { priceFee, priceTokens } from './priceHistory'
import { findChain, readAccount } from './readInput'

export const fetchHistoryDetail: Call<'fetchHistoryDetail'> = async (context) => {
  const { input, chains } = context
  const served = findChain({ input, chains })
  const account = await readAccount({ chain: served, input })
  const chain = await served.open()
  const [{ data, tokens, nfts }, prices] = await Promise.all([
    chain.readTransaction({ txid: String(input.txid), account }),
    readPrices({ ...context, served }),
  ])
  return {
    data: priceFee({ tx: data, prices }),
    tokens: tokens && priceTokens({ tokens, prices }),
    nfts,
  }
}
