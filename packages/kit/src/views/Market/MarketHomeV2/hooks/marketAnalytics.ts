import { useEffect, useEffectEvent, useRef } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useDebouncedCallback } from '@kit/hooks/useDebouncedCallback'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { EDexListName, EEnterWay } from '@shared/logger/scopes/dexEnums'
import type { ETabMarketRoutes, TabMarketParamList } from '@shared/routes'
import type { MarketTab } from './useMarketTabsLogic'

/** Each change of the tab is told once; the one that a page opens with is no change. */
export function useTabAnalytics() {
  const last = useRef<MarketTab>(undefined)
  const handleTabChange = (tab: MarketTab) => {
    const previous = last.current
    last.current = tab
    if (!previous || previous === tab) return
    const dexListName = tab === 'trending' ? EDexListName.Trending : EDexListName.Watchlist
    defaultLogger.dex.list.dexList({ dexListName })
  }
  return { handleTabChange }
}

/** Leads to another network, and tells it. The one that is shown already leads nowhere. */
export function useNetworkAnalytics(current: string | undefined) {
  const last = useRef<string>(undefined)
  useEffect(() => {
    last.current ??= current
  }, [current])
  const handleNetworkChange = (network: string, apply: (network: string) => void) => {
    if (network === last.current) return
    last.current = network
    apply(network)
    defaultLogger.dex.list.dexNetwork({ network })
  }
  return { handleNetworkChange }
}

const trackNetworkLoading = (network: string, tokenLoading: boolean) =>
  defaultLogger.dex.list.dexNetworkLoading({ network, tokenLoading })
export const useNetworkLoadingAnalytics = () => ({ trackNetworkLoading })

const isEnterWay = (way: string | undefined): way is EEnterWay =>
  Object.values<string | undefined>(EEnterWay).includes(way)

/** Tells from where the market was entered. A page that is there before anybody looks leaves out the first time. */
export function useMarketEnterAnalytics({ isLazyLoad = false } = {}) {
  const { params, path } = useAppRoute<TabMarketParamList, ETabMarketRoutes.TabMarket>()
  const isAwaited = useRef(isLazyLoad)
  const tell = useEffectEvent(() => {
    const enterWay = isEnterWay(params?.from) ? params.from : EEnterWay.Others
    if (!isAwaited.current) defaultLogger.dex.enter.dexEnter({ enterWay })
    isAwaited.current = false
  })
  useEffect(() => tell(), [isLazyLoad, params, path])
}

export function useMarketHomePageEnterAnalytics() {
  const tell = useDebouncedCallback(
    (enterWay: EEnterWay) => defaultLogger.dex.enter.dexEnter({ enterWay }),
    50,
  )
  useAppEvent(EAppEventBusNames.MarketHomePageEnter, ({ from }) => tell(from))
  useMarketEnterAnalytics({ isLazyLoad: true })
}
