import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaults/vaultFactory'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { askWhetherSent } from '../../send/broadcast/askWhetherSent'

/** Nodes forget old transactions: of an older one, nobody can tell whether it was carried out. */
const nodeMemoryMs = getTimeDurationMs({ day: 1 })

/**
 * Ends what waits in vain: another transaction, sent from elsewhere, has used its nonce. It takes two looks, since the
 * nodes behind one address don't all learn of a block at once.
 */
export async function dropOvertakenTxs({
  backgroundApi,
  waitingTxs,
  suspectIds,
}: {
  backgroundApi: BackgroundApi
  waitingTxs: AccountHistoryTx[]
  /** Those that looked overtaken the last time. */
  suspectIds: Set<string>
}): Promise<void> {
  // All that wait of one account need one question.
  const fetchNextNonce = memoize(
    async (account: { accountId: string; networkId: string }) =>
      (await backgroundApi.serviceAccountProfile.fetchAccountDetails({ ...account, withNonce: true })).nonce,
  )
  const checked = await Promise.all(
    waitingTxs.map(async (tx) => ({
      tx,
      isOvertaken: await checkIsOvertaken({ backgroundApi, fetchNextNonce, tx }),
    })),
  )
  const overtakenTxs = checked.flatMap(({ tx, isOvertaken }) => (isOvertaken ? [tx] : []))
  const endedTxs = overtakenTxs.filter(({ id }) => suspectIds.has(id))
  suspectIds.clear()
  for (const { id } of overtakenTxs) suspectIds.add(id)
  if (endedTxs.length === 0) return

  await backgroundApi.simpleDb.localHistory.batchUpdateLocalHistoryTxs(
    endedTxs.map((tx) => {
      const { networkId, owner: accountAddress, xpub } = tx.decodedTx
      return { networkId, accountAddress, xpub, confirmedTxs: [tx] }
    }),
  )
  appEventBus.emit(EAppEventBusNames.HistoryTxStatusChanged, undefined)
}

async function checkIsOvertaken({
  backgroundApi: { serviceNetwork, simpleDb },
  fetchNextNonce,
  tx: { decodedTx },
}: {
  backgroundApi: BackgroundApi
  fetchNextNonce: (account: { accountId: string; networkId: string }) => Promise<number | undefined>
  tx: AccountHistoryTx
}): Promise<boolean> {
  const { accountId, networkId, owner: accountAddress, xpub, nonce, createdAt = 0, isSending } = decodedTx
  const account = { accountId, networkId }
  if (isSending || Date.now() - createdAt > nodeMemoryMs) return false
  try {
    const { nonceRequired } = await serviceNetwork.getVaultSettings({ networkId })
    if (!nonceRequired) return false
    const nextNonce = await fetchNextNonce(account)
    if (nextNonce === undefined || nextNonce <= nonce) return false
    const vault = await vaultFactory.getVault(account)
    const isKnown = ({ txid }: { txid: string }) => askWhetherSent({ vault, txid })
    if ((await isKnown(decodedTx)) !== false) return false
    // Some nodes keep no list of transactions, and know none of those in blocks: their "no" says nothing.
    const query = { networkId, accountAddress, xpub }
    const [witness] = await simpleDb.localHistory.getAccountLocalHistoryConfirmedTxs(query)
    return witness !== undefined && (await isKnown(witness.decodedTx)) === true
  } catch {
    return false
  }
}
