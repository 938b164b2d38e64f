import { useCallback, useSyncExternalStore } from 'react'
import type { SharedLookup } from './createSharedLookup'

const followNothing = () => () => undefined

/** Renders again only when the own answer is another one. Without a query, which is to be memoised, there is none. */
export function useSharedLookup<Query, Answer>(
  lookup: SharedLookup<Query, Answer>,
  query: Query | undefined,
): Answer | undefined {
  const follow = useCallback(
    (listener: () => void) => (query ? lookup.follow(query, listener) : followNothing()),
    [lookup, query],
  )
  return useSyncExternalStore(follow, () => (query ? lookup.get(query) : undefined))
}
