import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { newestFirst } from '@shared/helpers/readPastTime'

/** All swaps, the newest first. */
export function useSwapHistory() {
  const [{ swapHistoryPendingList }] = useInAppNotificationAtom()
  useEffect(() => {
    void backgroundApiProxy.serviceSwap.recheckEndedSwaps()
  }, [])
  return usePromiseResult(
    async () => {
      const items = await backgroundApiProxy.serviceSwap.fetchSwapHistoryListFromSimple()
      return items.toSorted(newestFirst(({ date }) => date.created))
    },
    [swapHistoryPendingList],
    { watchLoading: true },
  )
}
