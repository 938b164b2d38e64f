import { useMemo } from 'react'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { readFields } from '@shared/helpers/readFields'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'

/** What a site asks. Without `$sourceInfo` nobody waits for an answer. */
export type DappQuery<Asked extends object = object> = Partial<Asked> & { $sourceInfo?: DappSourceInfo }

function readDappQuery(query: unknown): DappQuery {
  if (typeof query !== 'string') return {}
  try {
    const read: unknown = JSON.parse(query)
    return readFields(read)
  } catch {
    return {}
  }
}

/** The request of a page that a site had opened: the same object for as long as the page is there. */
export function useDappQuery<Asked extends object = object>(): DappQuery<Asked> {
  const params: object | undefined = useAppRoute().params
  const query = params && 'query' in params ? params.query : undefined
  return useMemo(() => readDappQuery(query) as DappQuery<Asked>, [query])
}
