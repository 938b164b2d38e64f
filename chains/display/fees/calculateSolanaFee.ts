import { BigNumber } from 'bignumber.js'
import type { EstimateFeeParams } from '@shared/types/estimateFeeParams'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { readFee } from './readFee'

type Params = { feeInfo: FeeInfoUnit; estimateFeeParams?: EstimateFeeParams }

/** In fee units: the base fee and the price of the compute units that the transaction may use. */
export function calculateSolanaFee({ feeInfo, estimateFeeParams }: Params): BigNumber {
  const { common, feeSol } = feeInfo
  const params = estimateFeeParams?.estimateFeeParamsSol
  if (!params) return readFee(common.baseFee || 0)

  const priorityFee = readFee(feeSol?.computeUnitPrice || 0)
    .times(readFee(params.computeUnitLimit))
    .shiftedBy(-params.computeUnitPriceDecimals)
    .integerValue(BigNumber.ROUND_CEIL)
  return readFee(params.baseFee).plus(priorityFee).shiftedBy(-common.feeDecimals)
}
