/*
 * Draws the market's home as two tabs, the watch list and the tokens of one network. The chosen
 * network is state of this component, while the open tab is kept by useMarketTabsLogic. A press on
 * the tab bar only turns the page, and the page change that follows stores the tab and reports it.
 * When loading ends without a network, a notice with a retry button takes the place of both tabs.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import { Empty, Tabs, useMedia } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { TokenListSkeleton } from '@kit/components/TokenListView/TokenListSkeleton'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { MarketWatchListProviderMirrorV2 } from '@kit/states/jotai/contexts/marketV2'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  useMarketHomePageEnterAnalytics,
  useNetworkAnalytics,
  useTabAnalytics,
} from './hooks/marketAnalytics'
import { useMarketNetworks } from './hooks/useMarketNetworks'
import { useMarketTabsLogic } from './hooks/useMarketTabsLogic'
import { MarketFilterBar, MarketFilterBarSmall } from './networkSelector/MarketFilterBar'
import type { MarketListToken } from './tokenList/MarketListToken'
import { MarketNormalTokenList } from './tokenList/MarketNormalTokenList'
import { MarketWatchlistTokenList } from './tokenList/MarketWatchlistTokenList'

type MarketHomeV2Props = {
  /** Opens the token's page. */
  onItemPress: (token: MarketListToken) => unknown
}

/**
 * Has to stand below the watch list's provider, which the exported component puts around it.
 */
function MarketHomeBody({ onItemPress }: MarketHomeV2Props) {
  const { formatMessage } = useIntl()
  const { md } = useMedia()
  const { marketNetworks, defaultNetworkId, isLoading, hasFailed, reload } = useMarketNetworks()
  const [chosenId, setChosenId] = useState<string>()
  const find = (networkId: string | undefined) => marketNetworks.find(({ id }) => id === networkId)
  // The user's choice wins as long as it is listed, then the server's default, then the first by
  // index. A choice that drops out of the list falls back without being reset.
  const network = find(chosenId) ?? find(defaultNetworkId) ?? marketNetworks[0]

  useMarketHomePageEnterAnalytics()
  // The first network shown is remembered as the current one, so choosing it again does nothing.
  const { handleNetworkChange } = useNetworkAnalytics(network?.id)
  const tabAnalytics = useTabAnalytics()
  const tabs = useMarketTabsLogic(tabAnalytics.handleTabChange)
  // Hands over the tab that the page opens with, which is remembered but not logged. Without it
  // the first real change would be taken for the opening one and go missing.
  const tellFirstTab = useEffectEvent(() => tabAnalytics.handleTabChange(tabs.selectedTab))
  useEffect(() => tellFirstTab(), [])

  // While loading, the tabs are drawn even without a network, so the watch list can be used
  // meanwhile. After that, hasFailed tells a missing config from one that leaves no networks to
  // show.
  if (!isLoading && !network) {
    return hasFailed ? (
      <EmptyLoadFailure flex={1} onRetry={reload} />
    ) : (
      <Empty
        flex={1}
        icon="GlobusOutline"
        title={formatMessage({ id: ETranslations.market_no_networks })}
        buttonProps={{ children: formatMessage({ id: ETranslations.global_retry }), onPress: () => reload() }}
      />
    )
  }
  const FilterBar = md ? MarketFilterBarSmall : MarketFilterBar
  return (
    <Tabs.Container
      ref={tabs.carouselRef}
      initialTabName={tabs.focusedTab}
      onIndexChange={tabs.handlePageChanged}
      renderTabBar={(bar) => <Tabs.TabBar {...bar} scrollable onTabPress={tabs.handleTabChange} />}
    >
      <Tabs.Tab name={tabs.watchlistTabName}>
        <MarketWatchlistTokenList onItemPress={onItemPress} />
      </Tabs.Tab>
      <Tabs.Tab name={tabs.trendingTabName}>
        <UntilAnswered isAnswered={network !== undefined} onRetry={reload}>
          <FilterBar
            selectedNetworkId={network?.id}
            onNetworkIdChange={(networkId) => handleNetworkChange(networkId, setChosenId)}
          />
          {network ? (
            <MarketNormalTokenList networkId={network.id} onItemPress={onItemPress} />
          ) : (
            <TokenListSkeleton />
          )}
        </UntilAnswered>
      </Tabs.Tab>
    </Tabs.Container>
  )
}

/** The market's tokens: those that the user follows, and those of one network. */
export const MarketHomeV2 = (props: MarketHomeV2Props) => (
  <MarketWatchListProviderMirrorV2>
    <MarketHomeBody {...props} />
  </MarketWatchListProviderMirrorV2>
)
