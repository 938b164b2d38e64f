import { useCallback, useEffect, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

type StakingPendingTxsParams = {
  accountId: string
  networkId: string
  /** By which a product's payments are told apart. */
  stakeTag: string
  /** Called when the last of them has ended. */
  onRefresh?: () => unknown
}

const defaultInterval = getTimeDurationMs({ seconds: 30 })

/** The payments for a product that are on their way. While there are any, the account's history is asked. */
export function useStakingPendingTxs({ accountId, networkId, stakeTag, onRefresh }: StakingPendingTxsParams) {
  const isKnown = Boolean(accountId && stakeTag)
  const key = [accountId, networkId, stakeTag].join(' ')
  const { result: pollingInterval } = usePromiseResult(
    async () =>
      (await backgroundApiProxy.serviceStaking.getFetchHistoryPollingInterval({ networkId })) * 1000,
    [networkId],
    { initResult: defaultInterval },
  )
  const { result, run: readAgain } = usePromiseResult(
    async () => {
      const { serviceStaking } = backgroundApiProxy
      const query = { accountId, networkId, stakeTag }
      return { key, txs: isKnown ? await serviceStaking.fetchLocalStakingHistory(query) : [] }
    },
    [accountId, networkId, stakeTag],
    { revalidateOnFocus: true },
  )
  // Another account's payments are none of this one.
  const pendingTxs = result?.key === key ? result.txs : []
  const pendingCount = pendingTxs.length
  const isPending = pendingCount > 0

  // The payments' journal often knows first.
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, () => readAgain())

  const refreshPending = useCallback(async () => {
    if (!isKnown) return
    await backgroundApiProxy.serviceHistory.fetchAccountHistory({ accountId, networkId })
    await readAgain()
  }, [isKnown, accountId, networkId, readAgain])

  usePromiseResult(() => (isPending ? refreshPending() : undefined), [isPending, refreshPending], {
    pollingInterval,
    // The next one may succeed.
    undefinedResultIfError: true,
  })

  const refreshRef = useRef(onRefresh)
  useEffect(() => {
    refreshRef.current = onRefresh
  })
  const pendingKeyRef = useRef<string>(undefined)
  useEffect(() => {
    // What it reads tells of a failure by itself.
    const refresh = async () => refreshRef.current?.()
    if (pendingKeyRef.current === key && !isPending) refresh().catch(() => undefined)
    pendingKeyRef.current = isPending ? key : undefined
  }, [isPending, key])

  return { pendingTxs, pendingCount, refreshPending }
}
