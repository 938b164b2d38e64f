import { use, useMemo, useState } from 'react'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { groupBy } from './groupBy'
import { SignatureContext } from './SignatureContext'

const pageSize = 10

type Query = { networkId: string; address: string; offset: number; limit: number }
type Loaded<Item> = { filter: string; offset: number; records: Item[] }

/** The signatures that the page's filter lets through, by day. Without a filter they come page by page. */
export function useGetSignatureSections<Item extends { id: string; createdAt: number }>(
  fetchRecords: (query: Query) => Promise<Item[]>,
) {
  const { networkId, searchContent } = use(SignatureContext)
  const [fetchPage] = useState(() => fetchRecords)
  const isFiltered = searchContent !== '' || !networkHelpers.isAllNetwork({ networkId })
  const filter = `${networkId} ${searchContent}`
  const start = { filter, offset: 0, records: [] }
  const [earlier, setEarlier] = useState<Loaded<Item>>(start)
  // What was read under another filter is no beginning of this list.
  if (earlier.filter !== filter) setEarlier(start)
  const { offset, records: before } = earlier

  const { result, isLoading, run } = usePromiseResult(
    async () => {
      const page = await fetchPage({ networkId, address: searchContent, offset, limit: pageSize })
      // A signature made meanwhile moves the others on, into a page that is yet to come.
      const known = new Set(before.map(({ id }) => id))
      const records = [...before, ...page.filter(({ id }) => !known.has(id))]
      return { filter, offset, records, hasEnded: isFiltered || page.length < pageSize }
    },
    [filter, offset],
    { watchLoading: true },
  )
  const records = result?.records
  return {
    /** Missing until something is known. */
    sections: useMemo(() => records && groupBy(records), [records]),
    /** Of the sections. */
    filter: result?.filter,
    isFiltered,
    isFailed: !result && isLoading === false,
    retry: run,
    onEndReached: () => {
      if (result?.filter !== filter || result.offset !== offset || result.hasEnded) return
      setEarlier({ filter, offset: offset + pageSize, records: result.records })
    },
  }
}
