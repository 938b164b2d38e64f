/*
 * Shows the transactions of the home account and opens the details of the one that is pressed. The
 * container sets up a provider for each choice of account, network and filter. Inside it
 * useHomeHistory supplies the list, the failure flag and the reload, and also fills the store from
 * which the details get their addresses.
 */
import { useCallback } from 'react'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { PullToRefresh } from '@kit/components/PullToRefresh/PullToRefresh'
import { HistoryNotice } from '@kit/components/TxHistoryListView/HistoryNotice'
import { TxHistoryListSkeleton } from '@kit/components/TxHistoryListView/TxHistoryListSkeleton'
import { TxHistoryListView } from '@kit/components/TxHistoryListView/TxHistoryListView'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useHistoryFilter } from '@kit/hooks/useHistoryFilter'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import {
  addressesInfoAtom,
  ProviderJotaiContextHistoryList,
  useHistoryListContextData,
} from '@kit/states/jotai/contexts/historyList'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalAssetDetailRoutes, EModalRoutes } from '@shared/routes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { onHomePageRefresh } from '../onHomePageRefresh'
import { useHomeHistory } from './useHomeHistory'

/**
 * Made once outside the components, so the list gets the same element at each render.
 */
const refreshControl = <PullToRefresh onRefresh={onHomePageRefresh} />

function AccountHistory({ account }: { account: HomeAccount }) {
  const navigation = useAppNavigation()
  const { network, account: { address = '' } = {} } = useActiveAccount({ num: 0 }).activeAccount
  const { txs, hasFailed, untoldNetworkIds, reload } = useHomeHistory({ account })
  const { store } = useHistoryListContextData()
  const isAllNetworks = networkHelpers.isAllNetwork(account)

  const openDetails = useCallback(
    (historyTx: AccountHistoryTx) => {
      // The ids are those of the transaction: with all networks chosen, the account's own network
      // id would not tell where it took place.
      const { accountId, networkId } = historyTx.decodedTx
      // Read at the press instead of subscribed to, so new addresses don't render the list again
      // and are still there when needed.
      const addressMap = store.get(addressesInfoAtom())
      navigation.pushModal(EModalRoutes.MainModal, {
        screen: EModalAssetDetailRoutes.HistoryDetails,
        params: { accountId, networkId, historyTx, isAllNetworks, addressMap },
      })
    },
    [navigation, store, isAllNetworks],
  )

  // Stands in for the list as long as there is none: a failed load offers a retry, a pending one
  // shows the skeleton.
  const renderMissing = () =>
    hasFailed ? (
      <EmptyLoadFailure onRetry={reload} />
    ) : (
      <UntilAnswered onRetry={reload}>
        <TxHistoryListSkeleton />
      </UntilAnswered>
    )
  // Undefined txs mean that nothing is known yet, an empty array that there are no entries. The
  // first case alone replaces the list's own empty view. The notice waits for a list, because
  // until then renderMissing tells of the failure.
  return (
    <TxHistoryListView
      data={txs ?? []}
      isLoading={!txs}
      owner={{ ...account, network, address }}
      onPressHistory={openDetails}
      refreshControl={refreshControl}
      ListNoticeComponent={txs && <HistoryNotice {...{ hasFailed, untoldNetworkIds }} onRetry={reload} />}
      {...(!txs && { ListEmptyComponent: renderMissing() })}
    />
  )
}

/** What is chosen anew starts anew: nothing of another account or filter can be left. */
export function TxHistoryListContainer({ account }: { account: HomeAccount }) {
  const { filterScam, filterLowValue } = useHistoryFilter()
  const { accountId, indexedAccountId, networkId } = account
  // These five make up the key, so a change in one of them mounts provider and list anew. A
  // missing id joins as an empty text but keeps its comma, so the others hold their places.
  const choice = [accountId, indexedAccountId, networkId, filterScam, filterLowValue]
  return (
    <ProviderJotaiContextHistoryList key={choice.join()}>
      <AccountHistory account={account} />
    </ProviderJotaiContextHistoryList>
  )
}
