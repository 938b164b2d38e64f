import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, Page } from '@components/index'
import { TabPageHeader } from '@kit/components/TabPageHeader'
import { usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { HYPER_LIQUID_WEBVIEW_TRADE_URL } from '@shared/constants/perps'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { openUrlInDiscovery } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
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
const scrollProps = { refreshControl: <PullToRefresh onRefresh={refresh} /> }

/** The exchange's own page stands in the wallet's browser. */
function WebEntry() {
  const { formatMessage } = useIntl()
  return (
    <Page fullPage>
      <Header />
      <Empty
        flex={1}
        icon="OpenOutline"
        title={formatMessage({ id: ETranslations.global_perp })}
        buttonProps={{
          children: formatMessage({ id: ETranslations.browser_open_site }),
          onPress: () => openUrlInDiscovery({ url: HYPER_LIQUID_WEBVIEW_TRADE_URL }),
        }}
      />
    </Page>
  )
}

function Trading() {
  const isOffered = usePerpFeatureGuard()
  const { perpTabShowWeb } = usePerpTabConfig()
  if (!isOffered) return null
  if (perpTabShowWeb) return <WebEntry />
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
