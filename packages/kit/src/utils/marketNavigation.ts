import { rootNavigationRef } from '@components/index'
import type { MarketLinkTarget } from '@shared/links/marketLinks'
import {
  ERootRoutes,
  ETabMarketRoutes,
  ETabRoutes,
  type MarketTokenParams,
  type TabParamList,
} from '@shared/routes'

/** Closes what lies over the tabs. */
const open = (params: TabParamList[ETabRoutes.Market]) =>
  rootNavigationRef.navigate(ERootRoutes.Main, { screen: ETabRoutes.Market, params }, { pop: true })

/** The market itself lies beneath, also if nobody has opened it yet. */
const initial = false

const openToken = (params: MarketTokenParams) =>
  open({ screen: ETabMarketRoutes.MarketDetailV2, params, initial })
const openCoin = ({ coinGeckoId }: { coinGeckoId: string }) =>
  open({ screen: ETabMarketRoutes.MarketDetail, params: { token: coinGeckoId }, initial })

/** The ways to the market's pages from anywhere. */
export const marketNavigation = {
  openToken,
  openCoin,
  openLink: (target: MarketLinkTarget) => ('coinGeckoId' in target ? openCoin(target) : openToken(target)),
}
