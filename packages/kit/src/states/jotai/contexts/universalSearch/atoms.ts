/*
 * Holds the list of recent searches that screens show, and fills it from the background's storage
 * when the atom gets its first subscriber.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { RecentSearches } from '@shared/types/universalSearch'
import { createJotaiContext } from '../../createJotaiContext'

const { Provider, useContextData, contextAtom, contextAtomMethod } = createJotaiContext()
export {
  Provider as ProviderJotaiContextUniversalSearch,
  useContextData as useUniversalSearchContextData,
  contextAtomMethod,
}

/**
 * Compared by identity on mounting: even an equally empty list that an action has set counts as a
 * change and isn't overwritten.
 */
const unread: RecentSearches = { recentSearch: [] }

export const { atom: universalSearchAtom, use: useUniversalSearchAtom } = contextAtom(unread)

universalSearchAtom().onMount = (set) => {
  backgroundApiProxy.simpleDb.universalSearch.getData().then(
    // A change that was made meanwhile knows what is stored, too.
    (stored) => set((shown) => (shown === unread ? stored : shown)),
    () => undefined,
  )
}
