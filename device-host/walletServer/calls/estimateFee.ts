/*
 * Quotes fee levels from the node's gas prices, together with gas limits when the input holds a
 * transaction that can be parsed. Whether the node reports a base fee decides if the levels are
 * written as EIP-1559 fees or as plain gas prices.
 */
import type { Call } from '../Call'
import { estimateGas } from '../chain/estimateGas'
import { feeUnit, inFeeUnits } from '../chain/feeUnit'
import { parseTransaction } from '../chain/parseTransaction'
import { readGasPrices } from '../chain/readGasPrices'
import { readNetwork } from '../readInput'

export const estimateFee: Call<'estimateFee'> = async (context) => {
  const { node, symbol } = readNetwork(context)
  const transaction = parseTransaction(context.input.encodedTx)
  // Without a transaction `gas` is undefined and the prices go out alone.
  const [{ baseFee, prices }, gas] = await Promise.all([
    readGasPrices(node),
    transaction && estimateGas({ node, transaction }),
  ])
  // Spreading undefined adds nothing, so the limit fields are then absent from each level.
  const limits = gas && { gasLimit: gas.limit.toString(), gasLimitForDisplay: gas.expected.toString() }
  const levels =
    baseFee === undefined
      ? { gas: prices.map(({ most }) => ({ gasPrice: inFeeUnits(most), ...limits })) }
      : {
          gasEIP1559: prices.map(({ most, tip }) => ({
            baseFeePerGas: inFeeUnits(baseFee),
            maxFeePerGas: inFeeUnits(most),
            maxPriorityFeePerGas: inFeeUnits(tip),
            ...limits,
          })),
        }
  return {
    nativeSymbol: symbol,
    nativeDecimals: 18,
    nativeTokenPrice: { price: 0, price24h: 0 },
    feeSymbol: feeUnit.symbol,
    feeDecimals: feeUnit.decimals,
    baseFee: '0',
    isEIP1559: baseFee !== undefined,
    ...levels,
  }
}
