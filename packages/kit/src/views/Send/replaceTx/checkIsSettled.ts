import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { getOnChainHistoryTxStatus } from '@chains/display'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { ReplaceTxParams } from '@shared/routes'

/** Whether the transaction that was to be replaced has ended first. */
export async function checkIsSettled({
  accountId,
  networkId,
  historyTx: { id: historyId, decodedTx },
}: Pick<ReplaceTxParams, 'accountId' | 'networkId' | 'historyTx'>): Promise<boolean> {
  const { serviceHistory } = backgroundApiProxy
  const account = { accountId, networkId }
  const entry = await serviceHistory.getLocalHistoryTxById({ ...account, historyId })
  if (entry?.decodedTx.status !== EDecodedTxStatus.Pending) return true
  // The chain may know more than the history does yet.
  const details = await serviceHistory.fetchHistoryTxDetails({ ...account, txid: decodedTx.txid })
  return details !== null && getOnChainHistoryTxStatus(details.data.status) !== EDecodedTxStatus.Pending
}
