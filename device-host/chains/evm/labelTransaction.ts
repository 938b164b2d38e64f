import { EOnChainHistoryTxType } from '@shared/endpoints/serverEnums'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'

/** Names a transaction by what it does to the account. Logs alone make no payment: any contract can write them. */
export const labelTransaction = ({
  sends,
  receives,
  tokenApprove,
  isPayment,
  order,
}: Pick<OnChainHistoryTx, 'sends' | 'receives' | 'tokenApprove'> & {
  /** The account signed that it pays somebody. */
  isPayment: boolean
  /** What the account ordered from the exchange, or where one earns. */
  order?: string
}): Pick<OnChainHistoryTx, 'type' | 'label'> => {
  if (tokenApprove) return { type: EOnChainHistoryTxType.Approve, label: 'Approve' }
  if (order) return { type: order, label: order }
  const isOnlyToSelf = receives.length === sends.length && sends.every(({ from, to }) => from === to)
  if (isPayment && sends.length > 0 && (receives.length === 0 || isOnlyToSelf)) {
    return { type: EOnChainHistoryTxType.Send, label: 'Send' }
  }
  if (receives.length > 0 && sends.length === 0) {
    return { type: EOnChainHistoryTxType.Receive, label: 'Receive' }
  }
  return { type: 'Contract Interaction', label: 'Contract Interaction' }
}
