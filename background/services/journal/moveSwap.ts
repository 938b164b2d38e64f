import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EReplaceTxType } from '@shared/enums/decodedTx'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** A swap whose payment was replaced goes by the new transaction. */
export async function moveSwap({
  backgroundApi: { serviceHistory, serviceSwap },
  tx: { replacedId: historyId, replacedType, decodedTx },
}: {
  backgroundApi: BackgroundApi
  /** The entry of the transaction that was sent last. */
  tx: AccountHistoryTx
}): Promise<void> {
  if (!historyId) return
  const { accountId, networkId, txid: newTxId } = decodedTx
  const replaced = await serviceHistory.getLocalHistoryTxById({ accountId, networkId, historyId })
  if (!replaced) return
  const isCancelled = replacedType === EReplaceTxType.Cancel
  await serviceSwap.updateSwapHistoryTx({
    oldTxId: replaced.decodedTx.txid,
    newTxId,
    status: isCancelled ? ESwapTxHistoryStatus.CANCELING : ESwapTxHistoryStatus.PENDING,
  })
}
