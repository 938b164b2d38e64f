export enum EDiscoveryModalRoutes {
  MobileTabList = 'MobileTabList',
  SearchModal = 'SearchModal',
  BookmarkListModal = 'BookmarkListModal',
  HistoryListModal = 'HistoryListModal',
}

export type DiscoveryModalParamList = {
  [EDiscoveryModalRoutes.MobileTabList]: undefined
  /** With a tab and its address, what is found opens there; else in a new tab. */
  [EDiscoveryModalRoutes.SearchModal]:
    | { url?: string; tabId?: string; useCurrentWindow?: boolean }
    | undefined
  [EDiscoveryModalRoutes.BookmarkListModal]: undefined
  [EDiscoveryModalRoutes.HistoryListModal]: undefined
}
