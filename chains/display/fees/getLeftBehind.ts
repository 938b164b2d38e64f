import { writeAmount } from '@shared/numbers/writeAmount'
import type { LeftBehind } from '@shared/types/leftBehind'
import { describeTxCost } from '../coins/describeTxCost'
import type { FeeRangeParams } from './calculateTotalFeeRange'

/** Bitcoin family: what a payment of the whole balance leaves at a fee rate. */
export function getLeftBehind({ feeInfo, coinTx }: FeeRangeParams): LeftBehind | undefined {
  const { feeUTXO, common } = feeInfo
  if (!feeUTXO || !coinTx) return undefined
  const { tooMany = 0n, tooSmall = 0n } = describeTxCost({ encodedTx: coinTx, feeRate: feeUTXO.feeRate })
  const write = (units: bigint) => writeAmount({ units, decimals: common.nativeDecimals })
  return { tooMany: write(tooMany), tooSmall: write(tooSmall) }
}
