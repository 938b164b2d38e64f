import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/**
 * The entry as it is now. One that was replaced is followed by the one that was sent in its place; nothing when this
 * device doesn't know it any more.
 */
export async function followEntry({
  entry,
  accountId,
  networkId,
}: {
  entry: AccountHistoryTx
  accountId: string
  networkId: string
}): Promise<AccountHistoryTx | undefined> {
  if (entry.decodedTx.status !== EDecodedTxStatus.Pending) return entry
  const account = { accountId, networkId }
  const { serviceHistory } = backgroundApiProxy
  const txs = await serviceHistory.getAccountsLocalHistoryTxs(account)
  const successor = txs.find(({ replacedId }) => replacedId === entry.id)
  if (successor) return successor
  const stored = await serviceHistory.getLocalHistoryTxById({ ...account, historyId: entry.id })
  if (stored || !entry.replacedId) return stored
  // One of those that it was sent in place of may have been quicker.
  return txs.find(
    ({ isLocalCreated, decodedTx }) => isLocalCreated && decodedTx.nonce === entry.decodedTx.nonce,
  )
}
