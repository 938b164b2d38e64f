import { BigNumber } from 'bignumber.js'
import { KelvraInternalError } from '@shared/errors'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { readFee } from './readFee'

const overhead = 1000
const reserveRatio = 1.1

/**
 * What a fee budget has to cover, in the chain's smallest unit, which has no parts. A storage rebate never takes it below
 * the computation.
 */
export function calculateSuiTotalFee({ feeInfo }: { feeInfo: FeeInfoUnit }): BigNumber {
  const { gasPrice, computationCostBase, storageCost, storageRebate } = feeInfo.feeBudget ?? {}
  if (!gasPrice) throw new KelvraInternalError('calculateSuiTotalFee ERROR: gasPrice error')

  const computation = readFee(computationCostBase || 0)
    .times(readFee(gasPrice).shiftedBy(feeInfo.common.feeDecimals))
    .plus(overhead)
  const withStorage = computation.plus(readFee(storageCost || 0)).minus(readFee(storageRebate || 0))
  return BigNumber.max(withStorage, computation).times(reserveRatio).integerValue(BigNumber.ROUND_CEIL)
}
