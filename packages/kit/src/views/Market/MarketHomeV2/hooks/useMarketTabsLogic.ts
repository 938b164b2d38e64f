/*
 * Ties the stored choice of a tab to the component that shows the tabs. A press only asks that
 * component to jump; the index it reports back is what changes the atom and calls onTabChange, so
 * presses and other page changes take the same path.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { useMarketSelectedTabAtom } from '@background/states/atoms'
import type { TabsHandle } from '@components/index'
import { useDebouncedCallback } from '@kit/hooks/useDebouncedCallback'
import { ETranslations } from '@shared/locale/ETranslations'

export type MarketTab = ReturnType<typeof useMarketSelectedTabAtom>[0]['tab']

/** Longer than the second half of a double press. */
const pressPause = 50

/** The market's two tabs. Which one is open outlives a restart. */
export function useMarketTabsLogic(onTabChange: (tab: MarketTab) => void) {
  const { formatMessage } = useIntl()
  const [{ tab: selectedTab }, setSelectedTab] = useMarketSelectedTabAtom()
  const carouselRef = useRef<TabsHandle>(null)
  const watchlistTabName = formatMessage({ id: ETranslations.global_favorites })
  const trendingTabName = formatMessage({ id: ETranslations.market_trending })
  // Has to match the order of the tabs on the page, since defaultIndex and handlePageChanged both
  // take 0 for the watch list.
  const tabNames = [watchlistTabName, trendingTabName]
  // Whatever is not 'watchlist' opens the trending tab.
  const defaultIndex = selectedTab === 'watchlist' ? 0 : 1

  const handlePageChanged = (index: number) => {
    const tab = index === 0 ? 'watchlist' : 'trending'
    setSelectedTab({ tab })
    onTabChange(tab)
  }
  /** Turns the page, which then says so. */
  const handleTabChange = useDebouncedCallback(
    (name: string) => carouselRef.current?.jumpToTab(name),
    pressPause,
  )
  return {
    tabNames,
    watchlistTabName,
    trendingTabName,
    focusedTab: tabNames[defaultIndex],
    carouselRef,
    handlePageChanged,
    handleTabChange,
    defaultIndex,
    selectedTab,
  }
}
