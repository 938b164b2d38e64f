/*
 * Adds up the network, priority and system fees, a missing one counting as 0, and shifts the sum
 * from the smallest unit to fee units.
 */
import type { BigNumber } from 'bignumber.js'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { readFee } from './readFee'

/** In fee units. */
export function calculateNeoN3TotalFee({ feeInfo }: { feeInfo: FeeInfoUnit }): BigNumber {
  const { networkFee, priorityFee, systemFee } = feeInfo.feeNeoN3 ?? {}
  return readFee(networkFee || 0)
    .plus(readFee(priorityFee || 0))
    .plus(readFee(systemFee || 0))
    .shiftedBy(-feeInfo.common.feeDecimals)
}
