import { LazyLoadPage, type PageLoader } from './LazyLoadPage'

/** The first page of a tab: the tab bar answers the press before the page's code is loaded. */
export const LazyLoadRootTabPage = (loader: PageLoader) => LazyLoadPage(loader, { delayMs: 1 })
