import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { filterHistoryTxs } from '@chains/display/history/filterHistoryTxs'
import { isPendingTx } from '@chains/display/history/isPendingTx'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getApiAccount } from '../../account/queries/getApiAccount'
import type { OnChainHistoryOptions } from '../onChain/fetchAccountOnChainHistory'
import type { HistoryPage } from '../onChain/HistoryPage'
import { addNetworkLogos } from './addNetworkLogos'
import type { HistoryFilter } from './getAccountsLocalHistoryTxs'
import { getHistoryAccounts } from './getHistoryAccounts'
import { mergeHistoryTxs } from './mergeHistoryTxs'
import { readStoredTxs } from './readStoredTxs'

type AccountHistoryQuery = HistoryFilter &
  OnChainHistoryOptions & { accountId: string; networkId: string; excludeTestNetwork?: boolean }

/** Asks the chain what has happened, keeps it, and gives the newest entries: pending ones first. */
export async function fetchAccountHistory({
  backgroundApi,
  ...query
}: AccountHistoryQuery & { backgroundApi: BackgroundApi }): Promise<HistoryPage> {
  const { serviceHistory, serviceJournal } = backgroundApi
  const { accountId, networkId, tokenIdOnNetwork } = query
  const accounts = await getHistoryAccounts({ ...query, backgroundApi })
  const page = await serviceHistory.fetchAccountOnChainHistory({
    ...query,
    ...(await getApiAccount({ backgroundApi, accountId, networkId })),
    allNetworkAccounts: networkHelpers.isAllNetwork(query) ? accounts : undefined,
  })

  const settledTxs = page.txs.filter((tx) => !isPendingTx(tx))
  // A token's page reaches further back, and would push the newest entries out of the store.
  const isToBeKept = !page.isFromExplorer && tokenIdOnNetwork === undefined
  await serviceJournal.look({ accounts, toldTxs: isToBeKept ? settledTxs : [] })
  if (tokenIdOnNetwork === undefined) {
    // It may have questions of its own, for which the list needn't wait.
    void runAndLogFailure('Settled transactions could not be checked', () =>
      serviceJournal.findUndone({ accounts, toldTxs: settledTxs }),
    )
  }

  const storedTxs = await readStoredTxs({ backgroundApi, accounts, tokenIdOnNetwork })
  const txs = filterHistoryTxs({ ...query, txs: mergeHistoryTxs([...storedTxs, ...page.txs]) })
  return { ...page, txs: await addNetworkLogos({ backgroundApi, networkId, txs }) }
}
