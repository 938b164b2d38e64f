import { useState } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { POLLING_INTERVAL_FOR_HISTORY } from '@shared/constants/polling'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { HistoryDetailsParams } from '@shared/routes'
import { loadHistoryEntry, type HistoryEntry } from './loadHistoryEntry'

/** The entry, which is followed until it is settled. */
export function useHistoryEntry(params: HistoryDetailsParams) {
  const [entry, setEntry] = useState<HistoryEntry | undefined>(
    'historyTx' in params ? { historyTx: params.historyTx } : undefined,
  )
  const isPending = entry?.historyTx.decodedTx.status === EDecodedTxStatus.Pending
  const { result: isLoaded = false, run } = usePromiseResult(
    async () => {
      const news = await loadHistoryEntry({ params, known: entry }).catch(() => undefined)
      if (news) setEntry(news)
      return true
    },
    [params],
    {
      pollingInterval: isPending ? POLLING_INTERVAL_FOR_HISTORY : undefined,
      revalidateOnFocus: true,
      revalidateOnReconnect: true,
    },
  )
  const reload = () => run()
  useAppEvent(EAppEventBusNames.HistoryTxStatusChanged, reload)
  return { entry, isLoaded, reload }
}
