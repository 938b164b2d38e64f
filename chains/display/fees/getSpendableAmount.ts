import { toDecimal } from '@shared/numbers/toDecimal'
import { describeTxCost } from '../coins/describeTxCost'
import type { FeeRangeParams } from './calculateTotalFeeRange'

/** What a transaction can pay amount and fee with, in coins. Nothing where that is simply the balance. */
export function getSpendableAmount({ feeInfo, coinTx }: FeeRangeParams): string | undefined {
  const { feeUTXO, common } = feeInfo
  if (!feeUTXO || !coinTx) return undefined
  const { spendable } = describeTxCost({ encodedTx: coinTx, feeRate: feeUTXO.feeRate })
  return spendable === undefined
    ? undefined
    : toDecimal(spendable.toString()).shiftedBy(-common.nativeDecimals).toFixed()
}
