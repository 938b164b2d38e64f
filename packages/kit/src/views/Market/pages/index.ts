/*
 * Maps the market's routes to lazily imported pages, one table for the tab and one for the modal
 * stack, with the URL paths set in the tab table only.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EModalMarketRoutes,
  ETabMarketRoutes,
  type ModalMarketParamList,
  type TabMarketParamList,
} from '@shared/routes'

/**
 * One loader for both tables, so the tab and the modal show the same component under different
 * options.
 */
const loadTokenPage = () => import('./MarketDetailV2')

/** Also a page of other stacks. */
export const coinPage = page(() => import('./MarketDetail'))

/**
 * The coin page is spread into a new object, so its path stays out of the exported `coinPage` that
 * other stacks use. In the token path the trailing `?` lets the address be absent.
 */
export const marketPages = {
  [ETabMarketRoutes.TabMarket]: page(() => import('./MarketHome'), {
    translationId: ETranslations.market_title,
    rewrite: '/',
    headerShown: false,
  }),
  [ETabMarketRoutes.MarketDetail]: { ...coinPage, rewrite: '/tokens/:token' },
  [ETabMarketRoutes.MarketDetailV2]: page(loadTokenPage, {
    rewrite: '/token/:network/:tokenAddress?',
    headerShown: false,
  }),
} satisfies PageTable<TabMarketParamList>

export const marketModalPages = {
  [EModalMarketRoutes.MarketDetailV2]: page(loadTokenPage, {
    translationId: ETranslations.dexmarket_details_overview,
    headerShown: false,
  }),
} satisfies PageTable<ModalMarketParamList>
