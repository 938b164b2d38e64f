/*
 * Chooses what the perpetuals tab shows: nothing where they aren't offered, the exchange's web
 * page, or the app's own layout behind the terms overlay. The feature guard and the tab config
 * make the choice, and the providers lie around all three.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'
import { TabPageHeader } from '@kit/components/TabPageHeader'
import { usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { LazyLoad } from '@shared/lazyLoad/LazyLoad'
import { ETabRoutes } from '@shared/routes'
import { PullToRefresh } from '../components/PullToRefresh'
import { HyperliquidTermsOverlay } from '../components/HyperliquidTerms/HyperliquidTermsOverlay'
import { usePerpFeatureGuard } from '../hooks/usePerpFeatureGuard'
import { PerpMobileLayout } from '../layouts/PerpMobileLayout'
import { PerpsProviderMirror } from '../PerpsProviderMirror'

const Header = () => <TabPageHeader sceneName={EAccountSelectorSceneName.home} tabRoute={ETabRoutes.Perp} />

/** What can't be read now stays as it is. */
const refresh = () =>
  backgroundApiProxy.serviceHyperliquidSubscription.refreshAllPerpsData().catch(() => undefined)
/**
 * Built once outside the components, so each render passes the same object.
 */
const scrollProps = { refreshControl: <PullToRefresh onRefresh={refresh} /> }

/**
 * Its code is fetched when it is first rendered, so whoever stays with the app's own layout
 * doesn't load it.
 */
const PerpWebPage = LazyLoad(() => import('./PerpWebPage'), { Failure: PageLoadFailure })

function Trading() {
  const isOffered = usePerpFeatureGuard()
  const { perpTabShowWeb } = usePerpTabConfig()
  // Rendering nothing doesn't stop the guard: its effects still run and lead to the home tab.
  if (!isOffered) return null
  if (perpTabShowWeb) return <PerpWebPage />
  return (
    <HyperliquidTermsOverlay>
      <Page fullPage scrollEnabled scrollProps={scrollProps}>
        <Header />
        <PerpMobileLayout />
      </Page>
    </HyperliquidTermsOverlay>
  )
}

export default function Perp() {
  return (
    <HomeAccountSelectorProviderMirror>
      <PerpsProviderMirror>
        <Trading />
      </PerpsProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}
