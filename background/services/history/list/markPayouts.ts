import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'

const bringsOnly = ({ assetTransfer }: DecodedTxAction): boolean =>
  assetTransfer?.sends.length === 0 && assetTransfer.receives.length > 0

/** What a bridge paid out stands in the list of all networks twice: with what was paid for it, and as it arrived. */
export function markPayouts(txs: AccountHistoryTx[]): AccountHistoryTx[] {
  const bridges = txs.flatMap(({ swapInfo }) => (swapInfo?.payoutTxId ? [swapInfo] : []))
  if (bridges.length === 0) return txs
  const payouts = new Set(
    bridges.map(({ receiver, payoutTxId }) => `${receiver.token.networkId} ${payoutTxId}`),
  )
  return txs.map((tx) => {
    const { networkId, txid, actions } = tx.decodedTx
    if (!payouts.has(`${networkId} ${txid}`) || !actions.every(bringsOnly)) return tx
    const marked = actions.map((action) => ({
      ...action,
      assetTransfer: action.assetTransfer && { ...action.assetTransfer, label: 'Bridge payout' },
    }))
    return { ...tx, decodedTx: { ...tx.decodedTx, actions: marked } }
  })
}
