import type { BackgroundApi } from '@background/api/BackgroundApi'
import { arrangeLocalTxs } from '@background/dbs/simple/arrangeLocalTxs'
import { settingsPersistAtom } from '@background/states/atoms'
import { vaultFactory } from '@chains/vaultFactory'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import { fetchHistoryList } from './fetchHistoryList'
import { getHistoryAccounts } from '../list/getHistoryAccounts'
import type { StoredAccount } from '../list/getHistoryAccounts'
import type { HistoryPage } from './HistoryPage'
import { markFilledOrders } from './markFilledOrders'

export type OnChainHistoryOptions = {
  /** Only what moves this token; empty for the native coin. */
  tokenIdOnNetwork?: string
  /** The user asked for it: the server looks at the chain again. */
  isManualRefresh?: boolean
  isAllNetworks?: boolean
  filterScam?: boolean
  filterLowValue?: boolean
}

/** The newest page of what the chain knows of an account. */
export async function fetchAccountOnChainHistory({
  backgroundApi,
  accountId,
  networkId,
  accountAddress,
  xpub,
  allNetworkAccounts,
  tokenIdOnNetwork,
  ...options
}: OnChainHistoryOptions &
  StoredAccount & {
    backgroundApi: BackgroundApi
    /** What an account of all networks stands for; looked up when left out. */
    allNetworkAccounts?: StoredAccount[]
  }): Promise<HistoryPage> {
  const query = { accountId, networkId }
  const isAllNetwork = networkHelpers.isAllNetwork(query)
  const accounts = isAllNetwork
    ? (allNetworkAccounts ?? (await getHistoryAccounts({ ...query, backgroundApi })))
    : undefined
  const account = { networkId, accountAddress, xpub }
  // Entries are kept, and the user may choose another one later.
  const { id: currency } = (await settingsPersistAtom.get()).currencyInfo
  const { data, tokens, nfts, ...page } = await fetchHistoryList({
    backgroundApi,
    accountId,
    request: {
      ...account,
      tokenAddress: tokenIdOnNetwork,
      allNetworkAccounts: accounts?.map(({ accountId: _accountId, ...known }) => known),
      isForceRefresh: options.isManualRefresh,
      isAllNetwork: options.isAllNetworks ?? isAllNetwork,
      onlySafe: options.filterScam,
      withoutDust: options.filterLowValue,
    },
  })

  const vault = await vaultFactory.getVault(query)
  const dbAccountCache: Record<string, DBAccount> = {}
  const allNetworkHistoryExtraItems = accounts?.map((known) => ({ ...known, accountXpub: known.xpub }))
  const shared = { ...account, accountId, tokens, nfts, dbAccountCache, allNetworkHistoryExtraItems }
  const built = await Promise.all(
    data.map((onChainHistoryTx, index) =>
      vault.buildOnChainHistoryTx({ ...shared, onChainHistoryTx, index }),
    ),
  )
  const decoded = built
    .filter((tx) => tx !== undefined)
    // Of all networks, the server may tell of one that the account isn't on.
    .filter(({ decodedTx }) => !networkHelpers.isAllNetwork(decodedTx))
    .map((tx) => ({ ...tx, decodedTx: { ...tx.decodedTx, currency } }))
  const txs = await markFilledOrders({ backgroundApi, txs: decoded })
  return { ...page, txs: page.isFromExplorer ? arrangeLocalTxs({ txs, tokenIdOnNetwork }) : txs }
}
