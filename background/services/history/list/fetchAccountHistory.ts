import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { filterHistoryTxs } from '@chains/display/history/filterHistoryTxs'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { addNetworkLogos } from './addNetworkLogos'
import { buildHistoryNews } from '../pending/buildHistoryNews'
import { checkPendingTxs } from '../pending/checkPendingTxs'
import type { Suspects } from '../pending/findLastingSuspects'
import { reopenUndoneTxs } from '../pending/reopenUndoneTxs'
import type { OnChainHistoryOptions } from '../onChain/fetchAccountOnChainHistory'
import type { HistoryFilter } from './getAccountsLocalHistoryTxs'
import { getApiAccount } from '../../account/queries/getApiAccount'
import { getHistoryAccounts } from './getHistoryAccounts'
import type { HistoryPage } from '../onChain/HistoryPage'
import { mergeHistoryTxs } from './mergeHistoryTxs'
import { readStoredTxs } from './readStoredTxs'

type AccountHistoryQuery = HistoryFilter &
  OnChainHistoryOptions & { accountId: string; networkId: string; excludeTestNetwork?: boolean }

/** Asks the chain what has happened, keeps it, and gives the newest entries: pending ones first. */
export async function fetchAccountHistory({
  backgroundApi,
  suspects,
  ...query
}: AccountHistoryQuery & {
  backgroundApi: BackgroundApi
  /** Settled transactions that the chain seems to have taken back. */
  suspects: Suspects
}): Promise<HistoryPage> {
  const { serviceHistory, serviceSend, simpleDb } = backgroundApi
  const { accountId, networkId, tokenIdOnNetwork } = query
  const isAllNetwork = networkHelpers.isAllNetwork(query)
  const accounts = await getHistoryAccounts({ ...query, backgroundApi })
  const fetchPage = async () =>
    serviceHistory.fetchAccountOnChainHistory({
      ...query,
      ...(await getApiAccount({ backgroundApi, accountId, networkId })),
      allNetworkAccounts: isAllNetwork ? accounts : undefined,
    })
  // The silent node of another network must not keep this list waiting.
  await serviceSend.settleUnansweredSends(isAllNetwork ? {} : { networkId })
  const pendingTxs = await simpleDb.localHistory.getAccountsLocalHistoryPendingTxs(accounts)
  const [page, checkedTxs] = await Promise.all([fetchPage(), checkPendingTxs({ backgroundApi, pendingTxs })])

  // A token's page reaches further back, and would push the newest entries out of the store.
  const isToBeKept = !page.isFromExplorer && tokenIdOnNetwork === undefined
  const onChainHistoryTxs = isToBeKept ? page.txs : []
  await serviceHistory.batchUpdateLocalHistoryTxs(await buildHistoryNews({ checkedTxs, onChainHistoryTxs }))
  if (tokenIdOnNetwork === undefined) {
    const toldTxs = [...page.txs, ...checkedTxs]
    // It may have questions of its own, for which the list needn't wait.
    void runAndLogFailure('Settled transactions could not be checked', () =>
      reopenUndoneTxs({ backgroundApi, accounts, toldTxs, suspects }),
    )
  }

  const storedTxs = await readStoredTxs({ backgroundApi, accounts, tokenIdOnNetwork })
  const txs = filterHistoryTxs({ ...query, txs: mergeHistoryTxs([...storedTxs, ...page.txs]) })
  return { ...page, txs: await addNetworkLogos({ backgroundApi, networkId, txs }) }
}
