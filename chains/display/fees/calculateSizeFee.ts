import { BigNumber } from 'bignumber.js'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { readFee } from './readFee'

// Bitcoin and its kin quote a rate in the smallest unit, these in whole coins.
const coinsWithRateInCoins = ['ADA', 'NEXA']

type Params = { feeInfo: FeeInfoUnit; txSize: number }

/** The fee, in fee units, of chains that charge for a transaction's size. Parts of the smallest unit count as a whole one. */
export function calculateSizeFee({ feeInfo, txSize }: Params): BigNumber {
  const { common, feeUTXO, feeCkb } = feeInfo
  const { feeDecimals, nativeSymbol } = common
  const fee = readFee(feeUTXO?.feeRate || feeCkb?.feeRate || 0).times(readFee(txSize))

  // Nervos quotes its rate per 1000 bytes.
  const toSmallestUnit = feeCkb ? -3 : coinsWithRateInCoins.includes(nativeSymbol) ? feeDecimals : 0
  return fee.shiftedBy(toSmallestUnit).integerValue(BigNumber.ROUND_CEIL).shiftedBy(-feeDecimals)
}
