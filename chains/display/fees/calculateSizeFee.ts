import { BigNumber } from 'bignumber.js'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { readFee } from './readFee'

/** Bitcoin and its kin quote a rate in the smallest unit, these in whole coins. */
const checkIsRateInCoins = ({ nativeSymbol }: FeeInfoUnit['common']) => ['ADA', 'NEXA'].includes(nativeSymbol)

/** What a fee rate is quoted in. */
export function getFeeRateUnit({ common, feeCkb }: FeeInfoUnit): string {
  if (feeCkb) return 'shannons/kB'
  return checkIsRateInCoins(common) ? `${common.nativeSymbol}/B` : 'sat/vB'
}

type Params = { feeInfo: FeeInfoUnit; txSize: number }

/** The fee, in fee units, of chains that charge for a transaction's size. Parts of the smallest unit count as a whole one. */
export function calculateSizeFee({ feeInfo, txSize }: Params): BigNumber {
  const { common, feeUTXO, feeCkb } = feeInfo
  const { feeDecimals } = common
  const fee = readFee(feeUTXO?.feeRate || feeCkb?.feeRate || 0).times(readFee(txSize))

  // Nervos quotes its rate per 1000 bytes.
  const toSmallestUnit = feeCkb ? -3 : checkIsRateInCoins(common) ? feeDecimals : 0
  return fee.shiftedBy(toSmallestUnit).integerValue(BigNumber.ROUND_CEIL).shiftedBy(-feeDecimals)
}
