import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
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
  const [more, setMore] = useState<{ after: EarnHistory; parts: EarnHistory[]; isLoading: boolean }>()
  // The beginning was read anew: what follows it may be something else now.
  const following = more && more.after === first.result ? more : undefined
  const parts = first.result ? [first.result, ...(following?.parts ?? [])] : []
  const next = parts.at(-1)?.next

  const loadMore = async () => {
    if (!first.result || !next || following?.isLoading) return
    const known = { after: first.result, parts: following?.parts ?? [] }
    setMore({ ...known, isLoading: true })
    const part = await read(next).catch(() => undefined)
    setMore((latest) =>
      latest?.after === known.after
        ? { ...known, parts: part ? [...known.parts, part] : known.parts, isLoading: false }
        : latest,
    )
  }
  return { first, entries: parts.flatMap(({ list }) => list), alerts: first.result?.alerts, loadMore }
}
