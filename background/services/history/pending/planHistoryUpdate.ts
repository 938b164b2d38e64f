import { addLocalKnowledge } from '@background/dbs/simple/addLocalKnowledge'
import type { LocalHistoryUpdate } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { isPendingTx } from '@chains/display/history/isPendingTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { ApiAccount } from '../../account/queries/ApiAccount'

/** What has become known of one account's transactions. */
export type HistoryNews = ApiAccount & {
  /** From the server's list. */
  onChainHistoryTxs: AccountHistoryTx[]
  /** Own ones that were pending until now. */
  confirmedTxs: AccountHistoryTx[]
  /** Own ones that are still pending. */
  pendingTxs: AccountHistoryTx[]
  /** Of those, the ones that an accelerator has taken up. */
  pendingTxsToModify: AccountHistoryTx[]
}

type HistoryPlan = {
  update: LocalHistoryUpdate
  settledTxs: AccountHistoryTx[]
  /** Another transaction of the account has used their nonce: they will never get into a block. */
  replacedTxs: AccountHistoryTx[]
  waitingTxs: AccountHistoryTx[]
}

const isSettled = (tx: AccountHistoryTx) => !isPendingTx(tx)

export function planHistoryUpdate({
  onChainHistoryTxs,
  confirmedTxs,
  pendingTxs,
  pendingTxsToModify,
  isNonceRequired,
  ...account
}: HistoryNews & { isNonceRequired?: boolean }): HistoryPlan {
  const { networkId, accountAddress, xpub } = account
  const isOfOther = ({ decodedTx }: AccountHistoryTx) =>
    Boolean(xpub && decodedTx.xpub && decodedTx.xpub !== xpub)
  const onChainTxs = onChainHistoryTxs.filter((tx) => isSettled(tx) && !isOfOther(tx))
  const onChainById = new Map(onChainTxs.map((tx) => [tx.id, tx]))

  // The list knows more of a transaction than its details tell, and may have it before them.
  const settledTxs = [...confirmedTxs, ...pendingTxs]
    .map((known) => addLocalKnowledge({ tx: onChainById.get(known.id) ?? known, known }))
    .filter(isSettled)
  const settledIds = new Set(settledTxs.map(({ id }) => id))

  // What others sent to the account has a nonce, too: that of their account.
  const isSentByAccount = ({ decodedTx }: AccountHistoryTx) =>
    decodedTx.networkId === networkId && decodedTx.signer.toLowerCase() === accountAddress.toLowerCase()
  const usedNonces = new Set(
    isNonceRequired
      ? [...onChainTxs, ...settledTxs].filter(isSentByAccount).map(({ decodedTx }) => decodedTx.nonce)
      : [],
  )
  const openTxs = pendingTxs.filter(({ id }) => !settledIds.has(id))
  const replacedTxs = openTxs.filter(({ decodedTx }) => usedNonces.has(decodedTx.nonce))
  const waitingTxs = openTxs.filter((tx) => !replacedTxs.includes(tx))
  return {
    update: {
      ...account,
      confirmedTxs: [...settledTxs, ...replacedTxs],
      // Only the first ones are kept, and the newest must not be missing where the list lags behind.
      confirmedTxsToSave: [...settledTxs, ...onChainTxs],
      confirmedTxsToRemove: onChainHistoryTxs.filter(isOfOther),
      pendingTxsToModify,
    },
    settledTxs,
    replacedTxs,
    waitingTxs,
  }
}
