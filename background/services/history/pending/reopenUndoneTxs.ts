import type { BackgroundApi } from '@background/api/BackgroundApi'
import { getOnChainHistoryTxStatus } from '@chains/display/history/getOnChainHistoryTxStatus'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { ApiAccount } from '../../account/queries/ApiAccount'

const { Pending } = EDecodedTxStatus

/** Only the newest blocks are ever taken back. */
const doubtMs = getTimeDurationMs({ minute: 10 })

/**
 * A chain may take a block back, and the transactions in it. What this device sent waits again, and can be sped up; the
 * rest is forgotten until the chain tells of it once more.
 */
export async function reopenUndoneTxs({
  backgroundApi,
  accounts,
  onChainTxs,
}: {
  backgroundApi: BackgroundApi
  accounts: ApiAccount[]
  /** What the chain's list has just told. */
  onChainTxs: AccountHistoryTx[]
}): Promise<void> {
  const { localHistory } = backgroundApi.simpleDb
  const listedIds = new Set(onChainTxs.map(({ id }) => id))
  const storedTxs = await localHistory.getAccountsLocalHistoryConfirmedTxs(accounts)
  const doubtfulTxs = storedTxs.filter(
    ({ id, decodedTx: { updatedAt = 0 } }) => !listedIds.has(id) && Date.now() - updatedAt < doubtMs,
  )
  for (const tx of doubtfulTxs) {
    if (!(await checkIsUndone({ backgroundApi, tx }))) continue
    const { decodedTx } = tx
    const account = { networkId: decodedTx.networkId, accountAddress: decodedTx.owner, xpub: decodedTx.xpub }
    if (decodedTx.encodedTx) {
      const pendingTx = { ...tx, decodedTx: { ...decodedTx, status: Pending, isFinal: undefined } }
      await localHistory.saveLocalHistoryTxs({ ...account, pendingTxs: [pendingTx] })
      backgroundApi.serviceHistory.followPendingTxs()
    }
    await localHistory.batchUpdateLocalHistoryTxs([{ ...account, confirmedTxsToRemove: [tx] }])
  }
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
