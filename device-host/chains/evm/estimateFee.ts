/*
 * Puts gas prices and the gas that a transaction needs into the texts of a fee estimate, one entry
 * for each price level. Both are asked for at the same time. A transaction that parses to
 * `undefined` still gets prices, only without limits.
 */
import type { JsonRpcProvider } from 'ethers'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import { formatAmount } from '../formatAmount'
import { estimateGas } from './estimateGas'
import { parseTransaction } from './parseTransaction'
import { readGasPrices } from './readGasPrices'

const inGwei = (amount: bigint) => formatAmount({ amount, decimals: 9 })

export const estimateFee = async ({
  node,
  encodedTx,
  precedingTxs = [],
}: {
  node: JsonRpcProvider
  encodedTx: unknown
  precedingTxs?: unknown[]
}): Promise<Pick<ServerFeeEstimate, 'gas' | 'gasEIP1559'>> => {
  const transaction = parseTransaction(encodedTx)
  const [{ baseFee, prices }, gas] = await Promise.all([
    readGasPrices(node),
    transaction &&
      estimateGas({
        node,
        transaction,
        precedingTxs: precedingTxs.map(parseTransaction).filter((preceding) => preceding !== undefined),
      }),
  ])
  const limits = gas && { gasLimit: gas.limit.toString(), gasLimitForDisplay: gas.expected.toString() }
  // Without a base fee a level has just one price, the most that would be paid; the tip has no
  // field of its own.
  if (baseFee === undefined) return { gas: prices.map(({ most }) => ({ gasPrice: inGwei(most), ...limits })) }
  return {
    gasEIP1559: prices.map(({ most, tip }) => ({
      baseFeePerGas: inGwei(baseFee),
      maxFeePerGas: inGwei(most),
      maxPriorityFeePerGas: inGwei(tip),
      ...limits,
    })),
  }
}
