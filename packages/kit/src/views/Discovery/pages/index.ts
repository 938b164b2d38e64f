/*
 * Maps the routes of the browser and its modals to their pages. Each page is given as a function
 * that imports it, so its code is loaded on demand, and the satisfies clauses check each table
 * against the parameters of its routes.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EDiscoveryModalRoutes,
  EMultiTabBrowserRoutes,
  ETabDiscoveryRoutes,
  type DiscoveryModalParamList,
  type MultiTabBrowserParamList,
  type TabDiscoveryParamList,
} from '@shared/routes'

/** Of the browser's first page. */
export const discoveryPath = '/discovery'

/**
 * Shared by the two tables below, so both routes show the same page.
 */
const loadBrowser = () => import('./MobileBrowser')

export const discoveryPages = {
  [ETabDiscoveryRoutes.TabDiscovery]: page(loadBrowser, {
    translationId: ETranslations.global_browser,
    rewrite: '/',
    headerShown: false,
  }),
} satisfies PageTable<TabDiscoveryParamList>

/**
 * Differs from the entry above in having no rewrite.
 */
export const multiTabBrowserPages = {
  [EMultiTabBrowserRoutes.MultiTabBrowser]: page(loadBrowser, {
    translationId: ETranslations.global_browser,
    headerShown: false,
  }),
} satisfies PageTable<MultiTabBrowserParamList>

export const discoveryModalPages = {
  [EDiscoveryModalRoutes.MobileTabList]: page(() => import('../modals/tabList/MobileTabListModal')),
  [EDiscoveryModalRoutes.SearchModal]: page(() => import('../modals/search/SearchModal')),
  [EDiscoveryModalRoutes.BookmarkListModal]: page(() => import('../modals/bookmarks/BookmarkListModal')),
  [EDiscoveryModalRoutes.HistoryListModal]: page(() => import('../modals/history/HistoryListModal')),
} satisfies PageTable<DiscoveryModalParamList>
