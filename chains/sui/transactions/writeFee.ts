import { calculateFeeForSend } from '@chains/display'
import type { Transaction } from '@mysten/sui/transactions'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** The network may take the whole budget, so that never goes beyond the fee that was shown. */
export function writeFee({ tx, feeInfo }: { tx: Transaction; feeInfo: FeeInfoUnit }): void {
  const { feeBudget, common } = feeInfo
  if (!feeBudget) return
  const { totalNative } = calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 })
  const shown = parseAmount({ amount: totalNative, decimals: common.nativeDecimals })
  const budget = parseAmount({ amount: feeBudget.budget, decimals: 0 })
  tx.setGasPrice(parseAmount({ amount: feeBudget.gasPrice, decimals: common.feeDecimals }))
  tx.setGasBudget(budget < shown ? budget : shown)
}
