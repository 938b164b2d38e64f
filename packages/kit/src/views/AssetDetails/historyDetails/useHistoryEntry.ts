import { useState } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { POLLING_INTERVAL_FOR_HISTORY } from '@shared/constants/polling'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { HistoryDetailsParams } from '@shared/routes'
import { loadHistoryEntry, type HistoryEntry } from './loadHistoryEntry'

const firstPauseMs = 1500

/**
 * Blocks come after a second on one network and after minutes on another: the longer this one takes, the longer the
 * pause until the next look.
 */
const getPause = (looks: number): number =>
  Math.min(firstPauseMs * 1.3 ** looks, POLLING_INTERVAL_FOR_HISTORY)

/** The entry, which is followed until it is settled. */
export function useHistoryEntry(params: HistoryDetailsParams) {
  const [entry, setEntry] = useState<HistoryEntry | undefined>(
    'historyTx' in params ? { historyTx: params.historyTx } : undefined,
  )
  const [looks, setLooks] = useState(0)
  const isPending = entry?.historyTx.decodedTx.status === EDecodedTxStatus.Pending
  const { result: isLoaded = false, run } = usePromiseResult(
    async () => {
      const news = await loadHistoryEntry({ params, known: entry, onFollowed: setEntry }).catch(
        () => undefined,
      )
      if (news) setEntry(news)
      setLooks((count) => count + 1)
      return true
    },
    // Once it is settled, the chain has more to tell.
    [params, isPending],
    {
      pollingInterval: isPending ? getPause(looks) : undefined,
      revalidateOnFocus: true,
      revalidateOnReconnect: true,
    },
  )
  const reload = () => run()
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, reload)
  return { entry, isLoaded, reload }
}
