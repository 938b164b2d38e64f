import { calculateFeeForSend } from '@chains/display'
import type { Transaction } from '@mysten/sui/transactions'
import { KelvraInternalError } from '@shared/errors'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** The network may take the whole budget, so that never goes beyond the fee that was shown. */
export function writeFee({ tx, feeInfo }: { tx: Transaction; feeInfo: FeeInfoUnit }): void {
  const { feeBudget, common } = feeInfo
  // Without one, the node would say at the signature what the payment costs.
  if (!feeBudget) throw new KelvraInternalError('The fee has no budget')
  const { totalNative } = calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 })
  const shown = parseAmount({ amount: totalNative, decimals: common.nativeDecimals })
  const budget = parseAmount({ amount: feeBudget.budget, decimals: 0 })
  tx.setGasPrice(parseAmount({ amount: feeBudget.gasPrice, decimals: common.feeDecimals }))
  tx.setGasBudget(budget < shown ? budget : shown)
}
