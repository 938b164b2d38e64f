/*
 * Draws the first page of the browser: the header and dashboard, or the earn part when the route
 * asks for it by defaultTab. In that case earnTab chooses the tab within the earn part.
 */
import { Page } from '@components/index'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { LazyLoad } from '@shared/lazyLoad/LazyLoad'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ETabDiscoveryRoutes, TabDiscoveryParamList } from '@shared/routes'
import { BrowserHomeHeader } from '../browser/BrowserHomeHeader'
import { Dashboard } from '../dashboard/Dashboard'
import { withBrowserProvider } from '../hooks/withBrowserProvider'

/**
 * Loaded when it is first drawn, so the usual home page doesn't wait for its code. PageLoadFailure
 * stands in if loading fails.
 */
const EarnPart = LazyLoad<{ defaultTab?: string }>(() => import('../browser/EarnPart'), {
  Failure: PageLoadFailure,
})

/** The browser's first page. Sites are shown over it. */
export default withBrowserProvider(function MobileBrowser() {
  const { params } = useAppRoute<TabDiscoveryParamList, ETabDiscoveryRoutes.TabDiscovery>()
  return (
    <Page fullPage>
      <Page.Header headerShown={false} />
      {params?.defaultTab === ETranslations.global_earn ? (
        <EarnPart defaultTab={params.earnTab} />
      ) : (
        <>
          <BrowserHomeHeader />
          <Dashboard />
        </>
      )}
    </Page>
  )
})
