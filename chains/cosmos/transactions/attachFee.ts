import { BigNumber } from 'bignumber.js'
import { calculateFeeForSend } from '@chains/display'
import { KelvraInternalError } from '@shared/errors'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { getFee, setFee } from './fee'
import type { TransactionWrapper } from './TransactionWrapper'

/** The fee as it is shown: in the network's own coin, whatever the server calls its unit. */
export function attachFee({
  txWrapper,
  feeInfo,
  nativeDenom,
}: {
  txWrapper: TransactionWrapper
  feeInfo: FeeInfoUnit
  nativeDenom: string
}): TransactionWrapper {
  const { common, gas } = feeInfo
  if (!gas?.gasPrice) throw new KelvraInternalError('Invalid gas price.')
  if (!gas.gasLimit) throw new KelvraInternalError('Invalid fee limit')
  const { totalNative } = calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 })
  // A part of the smallest unit can't be paid, and less than asked for isn't taken.
  const amount = toDecimal(totalNative).shiftedBy(common.nativeDecimals).toFixed(0, BigNumber.ROUND_CEIL)
  const { payer, granter } = getFee(txWrapper)
  const fee = { amount: [{ denom: nativeDenom, amount }], gas_limit: gas.gasLimit, payer, granter }
  return setFee(txWrapper, fee)
}
