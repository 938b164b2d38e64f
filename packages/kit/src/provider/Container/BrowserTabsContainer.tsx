import { lazy, Suspense } from 'react'

const HandleRebuildBrowserData = lazy(() => import('./browser/HandleRebuildBrowserData'))

/** The browser's tabs last as long as the app: a site may be opened by a page that closes before it is there. */
export const BrowserTabsContainer = () => (
  <Suspense>
    <HandleRebuildBrowserData />
  </Suspense>
)
