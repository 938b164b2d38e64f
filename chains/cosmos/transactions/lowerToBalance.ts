import { getFee } from './fee'
import { getSendAmount, setSendAmount } from './sendAmount'
import type { TransactionWrapper } from './TransactionWrapper'

/** A send of the whole balance leaves nothing for the fee, and what isn't covered can't be tried out. */
export function lowerToBalance({
  txWrapper,
  balance,
  nativeDenom,
}: {
  txWrapper: TransactionWrapper
  /** In the smallest unit. */
  balance: string | undefined
  nativeDenom: string
}): TransactionWrapper {
  const sent = getSendAmount(txWrapper, nativeDenom)
  const fee = getFee(txWrapper).amount.find(({ denom }) => denom === nativeDenom)
  if (sent === undefined || !fee || balance === undefined) return txWrapper
  const left = BigInt(balance) - BigInt(fee.amount)
  return left > 0n && left < BigInt(sent) ? setSendAmount(txWrapper, left.toString()) : txWrapper
}
