/*
 * Asks the chain for fees and the price table for the coin's price at the same time, and joins
 * them into one answer.
 */
import { readPrices } from '../readPrices'
import type { Call } from '../Service'
import { findChain } from './readInput'

export const estimateFee: Call<'estimateFee'> = async ({ input, chains, currency }) => {
  const served = findChain({ input, chains })
  const { symbol, decimals, feeMeta } = served.network
  const chain = await served.open()
  const [fees, prices] = await Promise.all([
    chain.estimateFee({
      encodedTx: input.encodedTx,
      precedingTxs: Array.isArray(input.precedingTxs) ? input.precedingTxs : undefined,
    }),
    readPrices({ served, chains, currency }),
  ])
  const coin = prices.get('')
  // A coin without a price counts as 0. The fees are spread last, so a baseFee among them would
  // replace the "0" set here.
  return {
    nativeSymbol: symbol,
    nativeDecimals: decimals,
    nativeTokenPrice: { price: Number(coin?.price ?? 0), price24h: coin?.change ?? 0 },
    feeSymbol: feeMeta.symbol,
    feeDecimals: feeMeta.decimals,
    baseFee: '0',
    isEIP1559: fees.gasEIP1559 !== undefined,
    ...fees,
  }
}
