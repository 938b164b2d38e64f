import type { BackgroundApi } from '@background/api/BackgroundApi'
import { getOnChainHistoryTxStatus } from '@chains/display/history/getOnChainHistoryTxStatus'
import { isPendingTx } from '@chains/display/history/isPendingTx'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { ApiAccount } from '../../account/queries/ApiAccount'
import { findLastingSuspects } from './findLastingSuspects'
import type { Suspects } from './findLastingSuspects'

const { Pending } = EDecodedTxStatus

/** Only the newest blocks are ever taken back. */
const doubtMs = getTimeDurationMs({ minute: 20 })

/**
 * A chain may take a block back, and the transactions in it. What this device sent waits again, and can be sped up; the
 * rest is forgotten until the chain tells of it once more.
 */
export async function reopenUndoneTxs({
  backgroundApi,
  accounts,
  toldTxs,
  suspects,
}: {
  backgroundApi: BackgroundApi
  accounts: ApiAccount[]
  /** As the chain has just told them. */
  toldTxs: AccountHistoryTx[]
  suspects: Suspects
}): Promise<void> {
  const { localHistory } = backgroundApi.simpleDb
  const settledIds = new Set(toldTxs.flatMap((tx) => (isPendingTx(tx) ? [] : tx.id)))
  const storedTxs = await localHistory.getAccountsLocalHistoryConfirmedTxs(accounts)
  const doubtfulTxs = storedTxs.filter(
    // A clock that was set back must not make all of them new.
    ({ id, decodedTx: { updatedAt = 0 } }) =>
      !settledIds.has(id) && Math.abs(Date.now() - updatedAt) < doubtMs,
  )
  const checkedTxs = await Promise.all(
    doubtfulTxs.map(async (tx) => ((await checkIsUndone({ backgroundApi, tx })) ? [tx] : [])),
  )
  const undoneTxs = findLastingSuspects({ txs: storedTxs, suspectTxs: checkedTxs.flat(), suspects })
  for (const tx of undoneTxs) {
    const { decodedTx } = tx
    const account = { networkId: decodedTx.networkId, accountAddress: decodedTx.owner, xpub: decodedTx.xpub }
    if (decodedTx.encodedTx) {
      const pendingTx = { ...tx, decodedTx: { ...decodedTx, status: Pending, isFinal: undefined } }
      await localHistory.saveLocalHistoryTxs({ ...account, pendingTxs: [pendingTx] })
      backgroundApi.serviceHistory.followPendingTxs()
    }
    await localHistory.batchUpdateLocalHistoryTxs([{ ...account, confirmedTxsToRemove: [tx] }])
  }
  if (undoneTxs.length > 0) appEventBus.emit(EAppEventBusNames.HistoryTxStatusChanged, undefined)
}

async function checkIsUndone({
  backgroundApi: { serviceHistory, serviceNetwork },
  tx: { decodedTx },
}: {
  backgroundApi: BackgroundApi
  tx: AccountHistoryTx
}): Promise<boolean> {
  const { accountId, networkId, txid, owner: accountAddress, xpub } = decodedTx
  // Elsewhere, settled transactions may go by ids that the chain itself doesn't know.
  const { nonceRequired } = await serviceNetwork.getVaultSettings({ networkId })
  if (!nonceRequired) return false
  const details = await serviceHistory.fetchHistoryTxDetails({
    accountId,
    networkId,
    txid,
    accountAddress,
    xpub,
  })
  return details !== null && getOnChainHistoryTxStatus(details.data.status) === Pending
}
