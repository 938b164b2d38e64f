import { EOnChainHistoryTxType } from '@shared/endpoints/serverEnums'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'

/** Names a transaction by what it does to the account. */
export function getHistoryTxLabel({
  sends,
  receives,
  isPayment = true,
}: Pick<OnChainHistoryTx, 'sends' | 'receives'> & {
  /** The account signed that it pays somebody. */
  isPayment?: boolean
}): string {
  const isOnlyToSelf = receives.every(({ from, to }) => from === to)
  // Who creates a contract sends to nobody.
  if (isPayment && sends.length > 0 && isOnlyToSelf && sends.every(({ to }) => to))
    return EOnChainHistoryTxType.Send
  if (receives.length > 0 && sends.length === 0) return EOnChainHistoryTxType.Receive
  return 'Contract Interaction'
}
