/*
 * Keeps the history of one account current, first from local records, then from the network. Each
 * run takes a number and gives up when a newer one has started, and what it returns is the failure
 * flag. Polling, focus and app events start runs, while clearing the pending entries edits the
 * list directly.
 */
import { useRef, useState } from 'react'
import { useFocusedTab, useTabNameContext } from '@components/index'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useHistoryFilter } from '@kit/hooks/useHistoryFilter'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useHistoryListActions } from '@kit/states/jotai/contexts/historyList'
import { POLLING_INTERVAL_FOR_HISTORY } from '@shared/constants/polling'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { fetchHistory, readKnownHistory } from './loadHistory'
import { mergeKnownHistory } from './mergeKnownHistory'

/** The history of one account. For another one its component is mounted anew, so that nothing comes late. */
export function useHomeHistory({ account }: { account: HomeAccount }) {
  const actions = useHistoryListActions()
  const filter = useHistoryFilter()
  const isTabFocused = useFocusedTab() === useTabNameContext()
  // Stays undefined until there is something to show or the network has answered, which is how the
  // view tells loading from an empty history.
  const [txs, setTxs] = useState<AccountHistoryTx[]>()
  const [untoldNetworkIds, setUntoldNetworkIds] = useState<string[]>([])
  const newestCall = useRef(0)

  const { result: hasFailed, run } = usePromiseResult(
    async () => {
      const call = ++newestCall.current
      // If call 1 still waits when call 2 starts, the counter stands at 2 and call 1 leaves
      // without touching the list.
      const isLate = () => call !== newestCall.current
      try {
        const known = await readKnownHistory({ account, filter })
        if (isLate()) return false
        // An empty local result is not set, as it would look like an account without history
        // before the network was asked.
        if (known.length > 0) setTxs((shown = []) => mergeKnownHistory({ shown, known }))
        // An unfocused tab makes do with local records. Focus is among the dependencies, so
        // gaining it starts a run that goes on to the network.
        if (!isTabFocused) return false
        const page = await fetchHistory({ account, filter })
        if (isLate()) return false
        // Without entries an unanswered page leaves the list as it is. With some it replaces the
        // list, and the flag returned below still reports the failure.
        if (page.isUnanswered && page.txs.length === 0) return true
        actions.current.updateAddressesInfo({ data: page.addressMap })
        actions.current.updateHasMoreOnChainHistory(page.hasMore)
        setTxs(page.txs)
        setUntoldNetworkIds(page.untoldNetworkIds)
        return page.isUnanswered
      } catch {
        // Also where the account was just removed.
        return true
      }
    },
    [account, filter, isTabFocused],
    { initResult: false, pollingInterval: POLLING_INTERVAL_FOR_HISTORY, revalidateOnFocus: true },
  )

  const reload = async () => {
    if (isTabFocused) await run()
  }
  // Unlike the reloads below, this one also runs in an unfocused tab, where it still brings in the
  // new status from local records.
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, () => run({ alwaysSetState: true }))
  useAppEvent(EAppEventBusNames.AccountDataUpdate, reload)
  useAppEvent(EAppEventBusNames.NetworkDeriveTypeChanged, reload)
  useAppEvent(EAppEventBusNames.RefreshHistoryList, reload)
  useAppEvent(EAppEventBusNames.ClearLocalHistoryPendingTxs, () =>
    setTxs((shown) => shown?.filter(({ decodedTx }) => decodedTx.status !== EDecodedTxStatus.Pending)),
  )
  return { txs, hasFailed, untoldNetworkIds, reload }
}
