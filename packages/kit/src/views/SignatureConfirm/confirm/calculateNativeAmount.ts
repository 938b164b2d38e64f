import { BigNumber } from 'bignumber.js'
import { calculateNativeAmountInActions, isSendNativeTokenAction } from '@chains/display'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { VaultSettings } from '@shared/types/vaultSettings'

const sumNativeAmounts = (decodedTxs: DecodedTx[]): BigNumber =>
  decodedTxs.reduce(
    (sum, { nativeAmount, actions }) =>
      sum.plus(toDecimal(nativeAmount ?? calculateNativeAmountInActions(actions).nativeAmount)),
    toDecimal(0),
  )

/** Whether the transactions are one payment of the native coin and nothing else. */
export const isSingleNativeSend = (decodedTxs: DecodedTx[]): boolean => {
  const [decodedTx, ...others] = decodedTxs
  const [action, ...furtherActions] = decodedTx?.actions ?? []
  return (
    action !== undefined &&
    others.length === 0 &&
    furtherActions.length === 0 &&
    isSendNativeTokenAction(action)
  )
}

/** What the transactions will really move, in coins. A whole balance also has to pay the fee. */
export function calculateNativeAmount({
  decodedTxs,
  balance: wholeBalance,
  spendable,
  fee,
  transferPayload: { amountToSend, isMaxSend } = {},
  network: { decimals, feeMeta },
  vaultSettings: { ignoreUpdateNativeAmount, maxSendCanNotSentFullAmount },
}: {
  decodedTxs: DecodedTx[]
  balance: string
  /** The coins that the payment was built with. A whole balance is all of these, and their fee is exact. */
  spendable?: string
  fee: string
  transferPayload?: TransferPayload
  network: Pick<ServerNetwork, 'decimals' | 'feeMeta'>
  vaultSettings: Pick<VaultSettings, 'ignoreUpdateNativeAmount' | 'maxSendCanNotSentFullAmount'>
}): { isMaxSend: boolean; amountToUpdate: string } {
  const isSingle = isSingleNativeSend(decodedTxs) && !ignoreUpdateNativeAmount
  const moved = sumNativeAmounts(decodedTxs)
  const balance = spendable ?? wholeBalance
  const wanted = isMaxSend && spendable ? spendable : amountToSend
  const amount = isSingle && !maxSendCanNotSentFullAmount && wanted ? toDecimal(wanted) : moved
  const unchanged = { isMaxSend: false, amountToUpdate: amount.toFixed() }
  // Where the decoded amount counts, it has left the fee already.
  if (!isSingle || !isMaxSend || maxSendCanNotSentFullAmount || amount.plus(fee).lt(balance)) return unchanged

  const left = BigNumber.min(balance, amount)
    .minus(toDecimal(fee).times((!spendable && feeMeta.maxSendFeeUpRatio) || 1))
    .decimalPlaces(decimals, BigNumber.ROUND_DOWN)
  // With nothing left to send, the amount stays, and the balance is short of it.
  return left.gt(0) ? { isMaxSend: true, amountToUpdate: left.toFixed() } : unchanged
}
