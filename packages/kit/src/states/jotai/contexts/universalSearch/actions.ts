import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { foldAddressCase } from '@shared/networks/foldAddressCase'
import type { RecentSearches, RecentSearchItem } from '@shared/types/universalSearch'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { contextAtomMethod, universalSearchAtom, useUniversalSearchContextData } from './atoms'

const mostItems = 20

/** Of an address on a network, letter case may be a part; of names it isn't. */
const normalize = ({ text, extra: { networkId } }: RecentSearchItem) =>
  typeof networkId === 'string'
    ? foldAddressCase({ networkId, address: text.trim() })
    : text.trim().toLowerCase()

type Change = (items: RecentSearchItem[]) => RecentSearchItem[]

/** Of the stored list, which the shown one may not have yet. Without storage the shown one changes all the same. */
async function changeList(get: Getter, set: Setter, change: Change): Promise<void> {
  const changed = await new Promise<RecentSearches>((resolve) => {
    const apply = ({ recentSearch }: RecentSearches) => {
      const next = { recentSearch: change(recentSearch) }
      resolve(next)
      return next
    }
    backgroundApiProxy.simpleDb.universalSearch
      .setRawData((stored) => apply(stored ?? { recentSearch: [] }))
      .catch(() => apply(get(universalSearchAtom())))
  })
  set(universalSearchAtom(), changed)
}

class ContextJotaiActionsRecentSearch extends ContextJotaiActionsBase {
  /** One with the same text makes way. */
  addIntoRecentSearchList = contextAtomMethod((get, set, item: RecentSearchItem) =>
    changeList(get, set, (items) =>
      [item, ...items.filter((known) => normalize(known) !== normalize(item))].slice(0, mostItems),
    ),
  )
  clearAllRecentSearch = contextAtomMethod((get, set) => changeList(get, set, () => []))
}

export const useUniversalSearchActions = createActionsHook({
  actions: new ContextJotaiActionsRecentSearch(),
  useContextData: useUniversalSearchContextData,
})
