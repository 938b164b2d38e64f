/*
 * Looks for waiting transactions whose nonce the chain has already passed and that the node
 * doesn't know. One such look is not enough: the result goes through findLastingSuspects, which
 * remembers in the shared suspects map since when each has looked so. Only those in doubt for long
 * enough are written as ended and announced.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { memoize } from '@shared/helpers/memoize'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { askWhetherSent } from '../../send/broadcast/askWhetherSent'
import { findLastingSuspects } from './findLastingSuspects'
import type { Suspects } from './findLastingSuspects'

/** Ends what waits in vain: another transaction, sent from elsewhere, has used its nonce. */
export async function dropOvertakenTxs({
  backgroundApi,
  waitingTxs,
  suspects,
}: {
  backgroundApi: BackgroundApi
  waitingTxs: AccountHistoryTx[]
  suspects: Suspects
}): Promise<void> {
  // All that wait of one account need one question.
  const fetchNextNonce = memoize(
    async (account: { accountId: string; networkId: string }) =>
      (await backgroundApi.serviceAccountProfile.fetchAccountDetails({ ...account, withNonce: true })).nonce,
  )
  const checkedTxs = await Promise.all(
    waitingTxs.map(async (tx) =>
      (await checkIsOvertaken({ backgroundApi, fetchNextNonce, tx })) ? [tx] : [],
    ),
  )
  // Must run even when nothing looks overtaken now, and with all waiting transactions: that is how
  // one that looks right again loses its start time.
  const endedTxs = findLastingSuspects({ txs: waitingTxs, suspectTxs: checkedTxs.flat(), suspects })
  if (endedTxs.length === 0) return

  // They go in as confirmedTxs, just as planHistoryUpdate does with replaced ones, so that they
  // stop being pending.
  await backgroundApi.simpleDb.localHistory.batchUpdateLocalHistoryTxs(
    endedTxs.map((tx) => {
      const { networkId, owner: accountAddress, xpub } = tx.decodedTx
      return { networkId, accountAddress, xpub, confirmedTxs: [tx] }
    }),
  )
  appEventBus.emit(EAppEventBusNames.HistoryTxStatusChanged, undefined)
}

/**
 * Answers yes only if every check agrees; each doubt counts as no. The local checks and the nonce
 * come first, so that the node is asked about ids only when the nonce has been passed.
 */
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
  if (isSending) return false
  try {
    const { nonceRequired } = await serviceNetwork.getVaultSettings({ networkId })
    if (!nonceRequired) return false
    const nextNonce = await fetchNextNonce(account)
    // The account's next nonce is the first unused one: a transaction with nonce 7 can still get
    // in while it is 7, and is overtaken from 8 on.
    if (nextNonce === undefined || nextNonce <= nonce) return false
    const vault = await vaultFactory.getVault(account)
    const isKnown = ({ txid }: { txid: string }) => askWhetherSent({ vault, txid })
    // Only a plain false goes on. Any other answer leaves the transaction waiting.
    if ((await isKnown(decodedTx)) !== false) return false
    // Nodes forget old transactions, some even all in blocks: the "no" counts of one that knows an older one.
    const query = { networkId, accountAddress, xpub }
    const settledTxs = await simpleDb.localHistory.getAccountLocalHistoryConfirmedTxs(query)
    // One without updatedAt falls back to createdAt, which isn't below itself, so it can't be the
    // witness.
    const witness = settledTxs.find((tx) => (tx.decodedTx.updatedAt ?? createdAt) < createdAt)
    return witness !== undefined && (await isKnown(witness.decodedTx)) === true
  } catch {
    // A failed request also restarts the wait, as the transaction is then missing among the
    // suspects of this look.
    return false
  }
}
