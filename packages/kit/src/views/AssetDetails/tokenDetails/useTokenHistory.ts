/*
 * Loads the account's history with one token and keeps apart what the server said and what only
 * this device knows. An answered page replaces the list and updates the shared history state; an
 * unanswered one is merged into the list and reported as failed. Loading is repeated by polling,
 * on reconnecting, when a transaction changes its status and when the filter changes.
 */
import { useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useHistoryFilter } from '@kit/hooks/useHistoryFilter'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useHistoryListActions } from '@kit/states/jotai/contexts/historyList'
import { mergeKnownHistory } from '@kit/views/Home/history/mergeKnownHistory'
import { POLLING_INTERVAL_FOR_HISTORY } from '@shared/constants/polling'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { TokenTab } from './TokenTab'

/** What the account did with the token. */
export function useTokenHistory({ accountId, networkId, token }: TokenTab) {
  const actions = useHistoryListActions()
  const filter = useHistoryFilter()
  const tokenIdOnNetwork = token.address
  const [txs, setTxs] = useState<AccountHistoryTx[]>()
  const [untoldNetworkIds, setUntoldNetworkIds] = useState<string[]>([])
  // Numbers the calls, since a slow one may answer after a later one has begun. If call 1 returns
  // once call 2 has started, 1 no longer equals the newest number and its page is dropped, so it
  // can't overwrite newer data.
  const newestCall = useRef(0)
  const { result: hasFailed, run } = usePromiseResult(
    async () => {
      const call = ++newestCall.current
      try {
        const query = { accountId, networkId, tokenIdOnNetwork, ...filter }
        const page = await backgroundApiProxy.serviceHistory.fetchAccountHistory(query)
        if (call !== newestCall.current) return false
        // An empty list would say that nothing was ever paid.
        if (page.isUnanswered && page.txs.length === 0) return true
        if (page.isUnanswered) {
          // This device alone knows less than what the server has told before.
          setTxs((shown) => (shown ? mergeKnownHistory({ shown, known: page.txs }) : page.txs))
          return true
        }
        // Reached only with an answered page, so the shared address names and the has-more mark
        // don't change on a local answer.
        actions.current.updateAddressesInfo({ data: page.addressMap })
        actions.current.updateHasMoreOnChainHistory(page.hasMore)
        setTxs(page.txs)
        setUntoldNetworkIds(page.untoldNetworkIds ?? [])
        return false
      } catch {
        return true
      }
    },
    [accountId, networkId, tokenIdOnNetwork, filter],
    { initResult: false, pollingInterval: POLLING_INTERVAL_FOR_HISTORY, revalidateOnReconnect: true },
  )
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, () => run())
  // Undefined txs means that nothing is known yet, while [] means that the server answered with
  // none; callers have to tell the two apart.
  return { txs, hasFailed, untoldNetworkIds, reload: () => run() }
}
