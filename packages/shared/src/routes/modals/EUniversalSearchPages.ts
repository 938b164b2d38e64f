/*
 * Names the search page, which opens with or without a filter, and a market detail page typed by
 * the market tab's own params.
 */
import type { EUniversalSearchType } from '@shared/enums/universalSearchType'
import type { MarketDetailParams } from '../tabs/ETabMarketRoutes'

export enum EUniversalSearchPages {
  UniversalSearch = 'UniversalSearch',
  MarketDetail = 'MarketDetail',
}

export type UniversalSearchParamList = {
  [EUniversalSearchPages.UniversalSearch]: { filterTypes?: EUniversalSearchType[] } | undefined
  [EUniversalSearchPages.MarketDetail]: MarketDetailParams
}
