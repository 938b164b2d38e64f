import { calculateFeeForSend } from '@chains/display'
import { readFields } from '@shared/helpers/readFields'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { writeCoins } from '../extraInfo/txExtraInfos'

/** Some chains tell it in coins. Elsewhere it is gas, and goes by the chosen price. */
export function writeFeeLimit(extraInfo: unknown, feeInfo?: FeeInfoUnit): string | undefined {
  const { feeLimit, gasLimit } = readFields(extraInfo)
  if (typeof gasLimit !== 'string' || !feeInfo?.gas) return writeCoins(feeLimit)
  const gas = { ...feeInfo.gas, gasLimit }
  const { totalNative: amount } = calculateFeeForSend({ feeInfo: { ...feeInfo, gas }, nativeTokenPrice: 0 })
  return writeCoins({ amount, symbol: feeInfo.common.nativeSymbol })
}
