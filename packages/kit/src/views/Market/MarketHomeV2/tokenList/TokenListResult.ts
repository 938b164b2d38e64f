import type { ETableSortType } from '@components/index'
import type { MarketListToken } from './MarketListToken'
import type { MarketSortKey } from './sortMap'

/** What the hooks of the market's lists give to `MarketTokenListBase`. */
export type TokenListResult = {
  data: readonly MarketListToken[]
  /** Nothing is known yet. */
  isLoading: boolean
  /** The last answer is missing. What is there is older. */
  hasFailed: boolean
  reload: () => Promise<void>
  /** Without an order the list goes back to its own. */
  setSort: (key: MarketSortKey, order: ETableSortType | undefined) => void
  isSorted: boolean
  /** Missing when all are there. */
  loadMore?: () => void
  onRowsSeen?: (rows: { first: number; end: number }) => void
}
