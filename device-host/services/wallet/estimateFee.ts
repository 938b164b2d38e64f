import type { Call } from '../Service'
import { findChain } from './readInput'

export const estimateFee: Call<'estimateFee'> = async ({ input, chains }) => {
  const served = findChain({ input, chains })
  const { symbol, decimals, feeMeta } = served.network
  const chain = await served.open()
  const prices = await chain.estimateFee({
    encodedTx: input.encodedTx,
    precedingTxs: Array.isArray(input.precedingTxs) ? input.precedingTxs : undefined,
  })
  return {
    nativeSymbol: symbol,
    nativeDecimals: decimals,
    nativeTokenPrice: { price: 0, price24h: 0 },
    feeSymbol: feeMeta.symbol,
    feeDecimals: feeMeta.decimals,
    baseFee: '0',
    isEIP1559: prices.gasEIP1559 !== undefined,
    ...prices,
  }
}
