import type { BackgroundApi } from '@background/api/BackgroundApi'
import { stableStringify } from '@shared/helpers/stableStringify'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getApiAccount } from '../../account/queries/getApiAccount'
import type { OnChainHistoryOptions } from '../onChain/fetchAccountOnChainHistory'
import { findHistoryTeller } from '../onChain/findHistoryTeller'
import type { HistoryPage } from '../onChain/HistoryPage'
import { askExplorerInTime } from './askExplorerInTime'
import type { StoredAccount } from './getHistoryAccounts'

type HistoryQuery = OnChainHistoryOptions & { accountId: string; networkId: string }

/**
 * What the chain tells of an account. One on all networks is several: the wallet server tells of all that it knows at
 * once, and the block explorers of the other networks are asked one by one. None of them holds back the others.
 */
export async function fetchHistoryPages({
  backgroundApi,
  accounts,
  query,
}: {
  backgroundApi: BackgroundApi
  accounts: StoredAccount[]
  query: HistoryQuery
}): Promise<{ page: HistoryPage; explorerPages: HistoryPage[] }> {
  const { fetchAccountOnChainHistory } = backgroundApi.serviceHistory
  const account = await getApiAccount({ ...query, backgroundApi })
  if (!networkHelpers.isAllNetwork(query)) {
    return { page: await fetchAccountOnChainHistory({ ...query, ...account }), explorerPages: [] }
  }
  const tellers = await Promise.all(
    accounts.map(({ networkId }) => findHistoryTeller({ backgroundApi, networkId })),
  )
  const allNetworkAccounts = accounts.filter((_, index) => tellers[index] === 'server')
  const others = accounts.filter((_, index) => tellers[index] !== 'server')
  const [page, ...explorerPages] = await Promise.all([
    fetchAccountOnChainHistory({ ...query, ...account, allNetworkAccounts }),
    ...others.map((other) => {
      const question = { ...query, ...other }
      return askExplorerInTime({
        key: stableStringify({ ...question, isManualRefresh: undefined }),
        networkId: other.networkId,
        ask: () => fetchAccountOnChainHistory(question).catch(() => createUntoldPage(other)),
      })
    }),
  ])
  return { page, explorerPages }
}

const createUntoldPage = ({ networkId }: StoredAccount): HistoryPage => ({
  txs: [],
  addressMap: {},
  hasMore: false,
  untoldNetworkIds: [networkId],
})
