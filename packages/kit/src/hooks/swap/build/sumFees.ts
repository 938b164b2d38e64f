import { calculateFeeForSend } from '@chains/display'
import type { ESwapNetworkFeeLevel } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { TxFee } from './estimateFees'
import { pickGasInfoByNetworkFeeLevel } from './pickGasInfoByNetworkFeeLevel'

/** In the network's coin, as it is shown, or the most that may be taken: so much has to be there. */
export const sumFees = (
  fees: TxFee[],
  level?: ESwapNetworkFeeLevel,
  total: 'totalNative' | 'totalNativeForDisplay' = 'totalNativeForDisplay',
) =>
  fees.reduce((sum, { estimate, ...size }) => {
    const feeInfo = pickGasInfoByNetworkFeeLevel(estimate, estimate.common, level)
    return sum.plus(calculateFeeForSend({ ...size, feeInfo, nativeTokenPrice: 0 })[total])
  }, toDecimal(0))
