import { calculateFeeForSend } from '@chains/display'
import type { ESwapNetworkFeeLevel } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import { pickGasInfoByNetworkFeeLevel } from './pickGasInfoByNetworkFeeLevel'

/** In the network's coin, as it is shown, or the most that may be taken: so much has to be there. */
export const sumFees = (
  fees: EstimateFeeResult[],
  level?: ESwapNetworkFeeLevel,
  total: 'totalNative' | 'totalNativeForDisplay' = 'totalNativeForDisplay',
) =>
  fees.reduce((sum, fee) => {
    const feeInfo = pickGasInfoByNetworkFeeLevel(fee, fee.common, level)
    return sum.plus(calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 })[total])
  }, toDecimal(0))
