import { listFeeLevels } from '@chains/display'
import { ESwapNetworkFeeLevel } from '@shared/enums/swap'
import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** The fee of one level, of those that the network suggests from slow to fast. */
export function pickGasInfoByNetworkFeeLevel(
  gasInfo: EstimateFeeResult,
  common: FeeInfoUnit['common'],
  level?: ESwapNetworkFeeLevel,
): FeeInfoUnit {
  const levels = listFeeLevels({ ...gasInfo, common })
  const usual = levels[1] ?? levels[0] ?? { common }
  if (level === ESwapNetworkFeeLevel.LOW) return levels[0] ?? usual
  return level === ESwapNetworkFeeLevel.HIGH ? (levels.at(-1) ?? usual) : usual
}
