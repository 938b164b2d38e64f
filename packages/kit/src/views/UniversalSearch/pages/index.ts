/*
 * Ties the routes of the search to their pages; `satisfies` checks the table against the param
 * list without widening its type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { coinPage } from '@kit/views/Market/pages'
import { EUniversalSearchPages, type UniversalSearchParamList } from '@shared/routes'

export const universalSearchPages = {
  [EUniversalSearchPages.UniversalSearch]: page(() => import('./UniversalSearchPage')),
  [EUniversalSearchPages.MarketDetail]: coinPage,
} satisfies PageTable<UniversalSearchParamList>
