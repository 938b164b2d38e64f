/*
 * Reads a payment history part by part, following the cursor that each part gives for the next.
 * The first part is held by `usePromiseResult` and read again on focus and reconnect, while later
 * parts sit in a state of their own, tied to the first part they followed. `entries` is all of
 * them in one flat list.
 */
import { useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { hasNews } from '@shared/helpers/hasNews'
import type { EarnHistory } from '@shared/types/earn'

type HistoryQuery = {
  accountId: string
  networkId: string
  symbol: string
  provider: string
  protocolVault?: string
  type?: string
}

/** What the server knows of an account's payments for a product, a part after the other. */
export function useStakeHistory({
  accountId,
  networkId,
  symbol,
  provider,
  protocolVault,
  type,
}: HistoryQuery) {
  const read = (cursor?: string) =>
    backgroundApiProxy.serviceStaking.getStakeHistory({
      accountId,
      networkId,
      symbol,
      provider,
      protocolVault,
      type,
      ...(cursor && { cursor }),
    })
  const first = usePromiseResult(
    () => read(),
    [accountId, networkId, symbol, provider, protocolVault, type],
    {
      watchLoading: true,
      revalidateOnFocus: true,
      revalidateOnReconnect: true,
    },
  )
  // `after` is the very object these parts continue. It is compared by identity, so a reread first
  // part drops them even if its content is the same.
  const [more, setMore] = useState<{ after: EarnHistory; parts: EarnHistory[] }>()
  const isLoadingRef = useRef(false)
  // The beginning was read anew: what follows it may be something else now.
  const parts = first.result ? [first.result, ...(more?.after === first.result ? more.parts : [])] : []
  const entries = parts.flatMap(({ list }) => list)
  const next = parts.at(-1)?.next

  const loadMore = async () => {
    const [after, ...known] = parts
    // Nothing is read before the first part is there, after the last one, or while another read
    // runs. The ref changes at once, where a state would let a second call before the next render
    // through.
    if (!after || !next || isLoadingRef.current) return
    isLoadingRef.current = true
    try {
      const part = await read(next)
      // A part without news is replaced by an empty one that has no `next`, which ends the paging;
      // a server that repeats itself would otherwise be asked on and on.
      setMore({ after, parts: [...known, hasNews(part.list, entries) ? part : { list: [] }] })
    } catch {
      // Scrolling on asks again.
    } finally {
      isLoadingRef.current = false
    }
  }
  return { first, entries, alerts: first.result?.alerts, loadMore }
}
