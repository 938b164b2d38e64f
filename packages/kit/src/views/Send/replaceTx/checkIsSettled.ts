import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { getOnChainHistoryTxStatus } from '@chains/display'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { ReplaceTxParams } from '@shared/routes'

/** Whether the transaction that was to be replaced has got into a block first. */
export async function checkIsSettled({
  accountId,
  networkId,
  historyTx,
}: Pick<ReplaceTxParams, 'accountId' | 'networkId' | 'historyTx'>): Promise<boolean> {
  const { txid } = historyTx.decodedTx
  const details = await backgroundApiProxy.serviceHistory.fetchHistoryTxDetails({
    accountId,
    networkId,
    txid,
  })
  return details !== null && getOnChainHistoryTxStatus(details.data.status) !== EDecodedTxStatus.Pending
}
