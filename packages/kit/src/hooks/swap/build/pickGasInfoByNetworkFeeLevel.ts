import { ESwapNetworkFeeLevel } from '@shared/enums/swap'
import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** The fee of one level, of those that the network suggests from slow to fast. */
export function pickGasInfoByNetworkFeeLevel(
  gasInfo: EstimateFeeResult,
  common: FeeInfoUnit['common'],
  level?: ESwapNetworkFeeLevel,
): FeeInfoUnit {
  const pick = <Fee>(levels: Fee[] | undefined): Fee | undefined => {
    if (level === ESwapNetworkFeeLevel.LOW) return levels?.[0]
    if (level === ESwapNetworkFeeLevel.HIGH) return levels?.at(-1)
    return levels?.[1] ?? levels?.[0]
  }
  return {
    common,
    gas: pick(gasInfo.gas),
    gasEIP1559: pick(gasInfo.gasEIP1559),
    feeUTXO: pick(gasInfo.feeUTXO),
    feeTron: pick(gasInfo.feeTron),
    feeSol: pick(gasInfo.feeSol),
    feeCkb: pick(gasInfo.feeCkb),
    feeAlgo: pick(gasInfo.feeAlgo),
    feeDot: pick(gasInfo.feeDot),
    feeBudget: pick(gasInfo.feeBudget),
  }
}
