import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** The entry as it is now. One that was replaced is followed by the one that was sent in its place. */
export async function followEntry({
  entry,
  accountId,
  networkId,
}: {
  entry: AccountHistoryTx
  accountId: string
  networkId: string
}): Promise<AccountHistoryTx> {
  if (entry.decodedTx.status !== EDecodedTxStatus.Pending) return entry
  const account = { accountId, networkId }
  const { serviceHistory } = backgroundApiProxy
  const pendingTxs = await serviceHistory.getAllNetworksPendingTxs(account)
  const successor = pendingTxs.find(({ replacedId }) => replacedId === entry.id)
  if (successor) return successor
  const stored = await serviceHistory.getLocalHistoryTxById({ ...account, historyId: entry.id })
  if (stored || !entry.replacedId) return stored ?? entry
  // The first one may have been quicker than its successor.
  const replaced = await serviceHistory.getLocalHistoryTxById({ ...account, historyId: entry.replacedId })
  return replaced ?? entry
}
