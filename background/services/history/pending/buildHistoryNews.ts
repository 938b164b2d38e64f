/*
 * Groups checked and on-chain transactions by account and splits the checked ones into settled and
 * still pending, in the shape that planHistoryUpdate takes. The accounts are derived from the
 * transactions themselves, so one without any gets no entry, and one known only from the on-chain
 * list gets empty lists for the rest.
 */
import { isPendingTx } from '@chains/display/history/isPendingTx'
import { vaultFactory } from '@chains/vaultFactory'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { ApiAccount } from '../../account/queries/ApiAccount'
import type { HistoryNews } from './planHistoryUpdate'

/** Sorts what has become known by the accounts that it belongs to. */
export function buildHistoryNews({
  checkedTxs,
  onChainHistoryTxs = [],
}: {
  /** Those that were pending until now. */
  checkedTxs: AccountHistoryTx[]
  onChainHistoryTxs?: AccountHistoryTx[]
}): Promise<HistoryNews[]> {
  // The map leaves one entry per key: three transactions of one account and two of another give
  // two accounts.
  const accounts = new Map([...checkedTxs, ...onChainHistoryTxs].map((tx) => [keyOf(tx), accountOf(tx)]))
  return Promise.all(
    [...accounts].map(async ([key, account]) => {
      const ownTxs = checkedTxs.filter((tx) => keyOf(tx) === key)
      const pendingTxs = ownTxs.filter(isPendingTx)
      return {
        ...account,
        onChainHistoryTxs: onChainHistoryTxs.filter((tx) => keyOf(tx) === key),
        confirmedTxs: ownTxs.filter((tx) => !isPendingTx(tx)),
        pendingTxs,
        pendingTxsToModify: await findAcceleratedTxs(pendingTxs),
      }
    }),
  )
}

const accountOf = ({ decodedTx: { networkId, owner, xpub } }: AccountHistoryTx): ApiAccount => ({
  networkId,
  accountAddress: owner,
  xpub,
})

const keyOf = (tx: AccountHistoryTx) => buildAccountLocalAssetsKey(accountOf(tx))

/** Nobody has to know at once: the next round tells. */
async function findAcceleratedTxs(pendingTxs: AccountHistoryTx[]): Promise<AccountHistoryTx[]> {
  // All in the list share one account key, so the first one's ids pick the vault for them all.
  const [first] = pendingTxs
  if (!first) return []
  const { accountId, networkId } = first.decodedTx
  try {
    // The inner await matters: a promise returned without it would reject outside this try, and
    // one vault's failure would fail the news of every account.
    return await (await vaultFactory.getVault({ accountId, networkId })).getPendingTxsToUpdate({ pendingTxs })
  } catch {
    return []
  }
}
