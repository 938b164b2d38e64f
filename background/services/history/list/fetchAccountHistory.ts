import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { addLocalKnowledge } from '@background/dbs/simple/addLocalKnowledge'
import { filterHistoryTxs } from '@chains/display/history/filterHistoryTxs'
import { isPendingTx } from '@chains/display/history/isPendingTx'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { OnChainHistoryOptions } from '../onChain/fetchAccountOnChainHistory'
import type { HistoryPage } from '../onChain/HistoryPage'
import { addNetworkLogos } from './addNetworkLogos'
import { fetchHistoryPages } from './fetchHistoryPages'
import type { HistoryFilter } from './getAccountsLocalHistoryTxs'
import { getHistoryAccounts } from './getHistoryAccounts'
import { markPayouts } from './markPayouts'
import { mergeHistoryTxs } from './mergeHistoryTxs'
import { readStoredTxs } from './readStoredTxs'

type AccountHistoryQuery = HistoryFilter &
  OnChainHistoryOptions & { accountId: string; networkId: string; excludeTestNetwork?: boolean }

/** Asks the chain what has happened, keeps it, and gives the newest entries: pending ones first. */
export async function fetchAccountHistory({
  backgroundApi,
  ...query
}: AccountHistoryQuery & { backgroundApi: BackgroundApi }): Promise<HistoryPage> {
  const { serviceJournal } = backgroundApi
  const { networkId, tokenIdOnNetwork } = query
  const accounts = await getHistoryAccounts({ ...query, backgroundApi })
  const { page, explorerPages } = await fetchHistoryPages({ backgroundApi, accounts, query })
  const pages = [page, ...explorerPages]
  const toldTxs = pages.flatMap(({ txs }) => txs)

  const isSettled = (tx: AccountHistoryTx) => !isPendingTx(tx)
  // A token's page reaches further back, and would push the newest entries out of the store.
  const isToBeKept = !page.isFromExplorer && tokenIdOnNetwork === undefined
  await serviceJournal.look({ accounts, toldTxs: isToBeKept ? page.txs.filter(isSettled) : [] })
  if (tokenIdOnNetwork === undefined) {
    // It may have questions of its own, for which the list needn't wait.
    void runAndLogFailure('Settled transactions could not be checked', () =>
      serviceJournal.findUndone({ accounts, toldTxs: toldTxs.filter(isSettled) }),
    )
  }

  const storedTxs = await readStoredTxs({ backgroundApi, accounts, tokenIdOnNetwork })
  const waitingIds = new Set(storedTxs.filter(isPendingTx).map(({ id }) => id))
  // Who reads of a failure pays anew, so an explorer's word isn't enough for it.
  const shownTxs = toldTxs.filter(
    ({ id, decodedTx }) => decodedTx.status !== EDecodedTxStatus.Failed || !waitingIds.has(id),
  )
  const storedById = new Map(storedTxs.map((tx) => [tx.id, tx]))
  // Only the server knows what a payment was worth.
  const completedTxs = (page.isFromExplorer ? [] : page.txs)
    .filter((tx) => isSettled(tx) && !waitingIds.has(tx.id))
    .map((tx) => addLocalKnowledge({ tx, known: storedById.get(tx.id) }))
  const allTxs = mergeHistoryTxs([...completedTxs, ...storedTxs, ...shownTxs])
  const txs = filterHistoryTxs({ ...query, txs: allTxs })
  return {
    ...page,
    txs: await addNetworkLogos({ backgroundApi, networkId, txs: markPayouts(txs) }),
    hasMore: pages.some(({ hasMore }) => hasMore),
    untoldNetworkIds: [...new Set(pages.flatMap(({ untoldNetworkIds = [] }) => untoldNetworkIds))],
  }
}
