import { useEffect, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useApprovalListActions } from '@kit/states/jotai/contexts/approvalList'
import { POLLING_INTERVAL_FOR_APPROVAL } from '@shared/constants/polling'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

type Query = Parameters<typeof backgroundApiProxy.serviceApproval.fetchAccountApprovals>[0]

/** Another list may end the requests of all. */
const isCancelled = (error: unknown) => readErrorFields(error).code === 'ERR_CANCELED'

/** Keeps the approvals of the surrounding store up to date. Only the newest load writes. */
export function useApprovalLoader({
  accountId,
  networkId,
  indexedAccountId,
  networksEnabledOnly,
  isEnabled = true,
}: Query & { isEnabled?: boolean }): { hasFailed: boolean; reload: () => Promise<void> } {
  const actions = useApprovalListActions()
  const newestCall = useRef(0)
  // By the time it comes, the store may hold another account's.
  useEffect(
    () => () => {
      newestCall.current += 1
    },
    [],
  )

  const { result: hasFailed, run } = usePromiseResult(
    async () => {
      if (!isEnabled) return false
      const call = ++newestCall.current
      const isLate = () => call !== newestCall.current
      const { serviceApproval } = backgroundApiProxy
      const { current } = actions
      current.updateApprovalListState({ isRefreshing: true })
      try {
        await serviceApproval.abortFetchAccountApprovals()
        const query = { accountId, networkId, indexedAccountId, networksEnabledOnly }
        const {
          contractApprovals,
          tokenMap,
          contractMap,
          isIncomplete = false,
          isOld = false,
          untoldNetworkIds = [],
        } = await serviceApproval.fetchAccountApprovals(query)
        if (isLate()) return false
        current.updateTokenMap({ data: tokenMap })
        current.updateContractMap({ data: contractMap })
        current.updateApprovalList({ data: contractApprovals })
        current.updateApprovalListState({
          isRefreshing: false,
          initialized: true,
          isIncomplete,
          isOld,
          untoldNetworkIds,
        })
        return false
      } catch (error) {
        if (isLate()) return false
        current.updateApprovalListState({ isRefreshing: false })
        return !isCancelled(error)
      }
    },
    [accountId, networkId, indexedAccountId, networksEnabledOnly, isEnabled, actions],
    {
      initResult: false,
      pollingInterval: POLLING_INTERVAL_FOR_APPROVAL,
      revalidateOnFocus: true,
      revalidateOnReconnect: true,
    },
  )
  const reload = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, reload)
  useAppEvent(EAppEventBusNames.AccountDataUpdate, reload)
  return { hasFailed, reload }
}
