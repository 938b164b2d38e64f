import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import type { UniversalSearchItem, UniversalSearchResult } from '@shared/types/universalSearch'

export type ResultTab = EUniversalSearchType | 'all'

type ResultSection = {
  key: EUniversalSearchType
  data: readonly UniversalSearchItem[]
  /** The tab of the kind has more than this one. */
  hasMore: boolean
}

/** The others of a kind are a press away. */
const mostInAll = 5

const kinds = [
  EUniversalSearchType.Address,
  EUniversalSearchType.V2MarketToken,
  EUniversalSearchType.MarketToken,
  EUniversalSearchType.AccountAssets,
  EUniversalSearchType.Dapp,
]

/** On the tab of all kinds, each has a few. */
export const listResultSections = (found: UniversalSearchResult, tab: ResultTab): ResultSection[] =>
  kinds.flatMap((key) => {
    const items = found[key]?.items ?? []
    if (items.length === 0 || (tab !== 'all' && tab !== key)) return []
    const data = tab === 'all' ? items.slice(0, mostInAll) : items
    return [{ key, data, hasMore: data.length < items.length }]
  })
