import type { MarketTokenListRequest } from '@shared/types/marketToken'
import type { MarketListToken } from './MarketListToken'

export type MarketSortKey = NonNullable<MarketTokenListRequest['sortBy']>

/** By what the server sorts, and the field of a row that shows it. */
export const SORT_MAP = {
  liquidity: 'liquidity',
  mc: 'marketCap',
  v24hUSD: 'turnover',
} as const satisfies Record<MarketSortKey, keyof MarketListToken>

const sortKeys: readonly MarketSortKey[] = ['liquidity', 'mc', 'v24hUSD']

/** Nothing for a column that can't be sorted. */
export const findSortKey = (field: keyof MarketListToken): MarketSortKey | undefined =>
  sortKeys.find((key) => SORT_MAP[key] === field)
