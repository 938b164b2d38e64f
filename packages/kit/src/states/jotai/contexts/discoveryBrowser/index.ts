export {
  useBrowserAction,
  useBrowserBookmarkAction,
  useBrowserHistoryAction,
  useBrowserTabActions,
  useStoredTabsActions,
} from './actions'
export * from './atoms'
export * from './providers'
export * from './tabHooks'
