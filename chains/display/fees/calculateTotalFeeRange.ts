import type { BigNumber } from 'bignumber.js'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { EstimateFeeParams } from '@shared/types/estimateFeeParams'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { FeeRange } from '@shared/types/sendSelectedFeeInfo'
import { describeTxCost } from '../coins/describeTxCost'
import { calculateGasFeeRange } from './calculateGasFeeRange'
import { calculateNeoN3TotalFee } from './calculateNeoN3TotalFee'
import { calculateSizeFee } from './calculateSizeFee'
import { calculateSolanaFee } from './calculateSolanaFee'
import { calculateSuiTotalFee } from './calculateSuiTotalFee'
import { readFee } from './readFee'

export type FeeRangeParams = {
  feeInfo: FeeInfoUnit
  /** In bytes. */
  txSize?: number
  estimateFeeParams?: EstimateFeeParams
  /** Bitcoin family: its size, too, goes by the fee rate. */
  coinTx?: BtcEncodedTx
}

/** What a fee comes to, whatever its chain charges for. */
export function calculateTotalFeeRange({
  feeInfo,
  txSize = 0,
  estimateFeeParams,
  coinTx,
}: FeeRangeParams): FeeRange {
  const { common, feeAlgo, feeBudget, feeCkb, feeNeoN3, feeSol, feeTron, feeUTXO } = feeInfo

  // First, since a fee with a budget may carry a gas price too.
  if (feeBudget) return fixed(calculateSuiTotalFee({ feeInfo }).shiftedBy(-common.feeDecimals))
  if (feeNeoN3) return fixed(calculateNeoN3TotalFee({ feeInfo }))
  if (feeUTXO && coinTx) {
    const { fee } = describeTxCost({ encodedTx: coinTx, feeRate: feeUTXO.feeRate })
    return fixed(readFee(fee.toString()).shiftedBy(-common.feeDecimals))
  }
  if (feeUTXO || feeCkb) return fixed(calculateSizeFee({ feeInfo, txSize }))

  // The base fee is all of these, or a part that is counted in already.
  if (feeSol) return { ...fixed(calculateSolanaFee({ feeInfo, estimateFeeParams })), withoutBaseFee: true }
  if (feeAlgo) return { ...fixed(readFee(feeAlgo.baseFee || common.baseFee || 0)), withoutBaseFee: true }
  // The server has priced the energy and bandwidth that the account lacks.
  if (feeTron) return { ...fixed(readFee(common.baseFee || 0)), withoutBaseFee: true }

  return calculateGasFeeRange(feeInfo)
}

function fixed(fee: BigNumber): FeeRange {
  const amount = fee.toFixed()
  return { max: amount, min: amount, maxForDisplay: amount, minForDisplay: amount }
}
