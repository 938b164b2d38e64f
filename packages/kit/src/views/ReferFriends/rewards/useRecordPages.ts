import { useRef, useState } from 'react'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { hasNews } from '@shared/helpers/hasNews'

/** One part of a list. `next` asks for the following one. */
type Part<Item> = { items: Item[]; next?: string }

/** A list that the server gives part by part. Give the component a key for each filter: its answers are for one only. */
export function useRecordPages<Item, Extra>(read: (cursor?: string) => Promise<Part<Item> & Extra>) {
  const { result, isLoading, run } = usePromiseResult(() => read(), [], {
    watchLoading: true,
    revalidateOnReconnect: true,
  })
  const [more, setMore] = useState<{ after: Part<Item>; parts: Part<Item>[] }>()
  const [hasMoreFailed, setHasMoreFailed] = useState(false)
  const isLoadingMore = useRef(false)
  // Once the beginning was read anew, what followed it may be something else.
  const followers = more && more.after === result ? more.parts : []
  const parts = result ? [result, ...followers] : []
  const items = parts.flatMap((part) => part.items)
  const next = parts.at(-1)?.next

  const loadMore = async () => {
    if (!result || !next || isLoadingMore.current) return
    isLoadingMore.current = true
    setHasMoreFailed(false)
    try {
      const part = await read(next)
      setMore({ after: result, parts: [...followers, hasNews(part.items, items) ? part : { items: [] }] })
    } catch {
      setHasMoreFailed(true)
    } finally {
      isLoadingMore.current = false
    }
  }
  return {
    /** Missing until it is there. */
    first: result,
    items,
    isLoading,
    run,
    loadMore,
    hasMoreFailed,
  }
}
