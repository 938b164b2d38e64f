/*
 * Builds the tab bar's configuration from page tables and from state that can change while the app
 * runs: the freeze setting, screen size, the perp settings and the developer pages. The page lists
 * are made once on load, and the hook only combines them with that state. TabNavigator renders the
 * result and useRootRouter puts it in the route tree, so both see the same tabs and paths.
 */
import { use, useMemo } from 'react'
import { useMedia, type TabNavigatorConfig } from '@components/index'
import { usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { useDeveloperRouters } from '@kit/views/Developer/useDeveloperRouters'
import { discoveryPages, discoveryPath, multiTabBrowserPages } from '@kit/views/Discovery/pages'
import { earnDiscoveryPages, earnPages } from '@kit/views/Earn/pages'
import { homePages } from '@kit/views/Home/pages'
import { marketPages } from '@kit/views/Market/pages'
import { perpPages } from '@kit/views/Perp/pages'
import { referFriendsTabPages } from '@kit/views/ReferFriends/pages'
import { swapPages } from '@kit/views/Swap/pages'
import { ETranslations } from '@shared/locale/ETranslations'
import { ETabDiscoveryRoutes, ETabRoutes } from '@shared/routes'
import { listPages } from '../pageTable'
import { TabFreezeOnBlurContext } from '../TabFreezeOnBlurContext'

/**
 * These lists live outside the hook so that the children arrays stay the same objects when the
 * configuration is rebuilt.
 */
const homeRouters = listPages(homePages)
const marketRouters = listPages(marketPages)
const perpRouters = listPages(perpPages)
const swapRouters = listPages(swapPages)
const earnRouters = listPages(earnPages)
/**
 * On a shared route name the row of earnDiscoveryPages would win, as it is spread last.
 */
const discoveryRouters = listPages({ ...discoveryPages, ...earnDiscoveryPages })
const multiTabBrowserRouters = listPages(multiTabBrowserPages)
const referFriendsRouters = listPages(referFriendsTabPages)

/** The tabs, in the order of the tab bar. */
export function useTabRouterConfig(): readonly TabNavigatorConfig<ETabRoutes>[] {
  const { freezeOnBlur } = use(TabFreezeOnBlurContext)
  // With md true, the Earn row gets hideOnTabBar true and Discovery as its tabBarEntry; with md
  // false it is shown and has no tabBarEntry.
  const { md } = useMedia()
  // An undefined perpTabShowWeb counts as false. With freezeOnBlur true and isPerpOnWeb true, the
  // Perp row gets freezeOnBlur false; otherwise it keeps the context's value.
  const { perpDisabled, perpTabShowWeb: isPerpOnWeb = false } = usePerpTabConfig()
  // A falsy result leaves the Developer tab out of the array altogether, rather than hiding it.
  const developerRouters = useDeveloperRouters()
  // Consumers use the returned array as a memo dependency, so it must keep its identity between
  // renders. A new value read inside has to join the dependency list, or the tabs would go stale.
  return useMemo(
    () => [
      {
        name: ETabRoutes.Home,
        tabBarIcon: () => 'WalletOutline',
        translationId: ETranslations.global_wallet,
        // Other pages read its token lists, which have to follow the account.
        freezeOnBlur: false,
        rewrite: '/',
        children: homeRouters,
      },
      {
        name: ETabRoutes.Market,
        tabBarIcon: () => 'TradingViewCandlesOutline',
        translationId: ETranslations.market_title,
        freezeOnBlur,
        rewrite: '/market',
        children: marketRouters,
      },
      {
        name: ETabRoutes.Swap,
        tabBarIcon: () => 'SwapHorOutline',
        translationId: ETranslations.swap_page_swap,
        freezeOnBlur,
        rewrite: '/swap',
        children: swapRouters,
      },
      {
        name: ETabRoutes.Perp,
        tabBarIcon: () => 'InfinityOutline',
        translationId: ETranslations.global_perp,
        // A site would load anew after it.
        freezeOnBlur: freezeOnBlur && !isPerpOnWeb,
        hideOnTabBar: perpDisabled,
        rewrite: '/perps',
        children: perpRouters,
      },
      {
        name: ETabRoutes.Earn,
        tabBarIcon: () => 'CoinsOutline',
        translationId: ETranslations.global_earn,
        freezeOnBlur,
        // Phones have room for few tabs: there the browser's shows the same.
        hideOnTabBar: md,
        tabBarEntry: md ? ETabRoutes.Discovery : undefined,
        rewrite: '/earn',
        children: earnRouters,
      },
      {
        name: ETabRoutes.Discovery,
        tabBarIcon: () => 'CompassOutline',
        translationId: ETranslations.global_browser,
        // It may have been opened for earning.
        firstPage: ETabDiscoveryRoutes.TabDiscovery,
        freezeOnBlur,
        rewrite: discoveryPath,
        children: discoveryRouters,
      },
      {
        name: ETabRoutes.MultiTabBrowser,
        // This tab has no rewrite, and its tabBarEntry points to Discovery, whose icon and title
        // it shares.
        tabBarIcon: () => 'CompassOutline',
        translationId: ETranslations.global_browser,
        freezeOnBlur,
        hideOnTabBar: true,
        tabBarEntry: ETabRoutes.Discovery,
        children: multiTabBrowserRouters,
      },
      {
        name: ETabRoutes.ReferFriends,
        tabBarIcon: () => 'GiftOutline',
        translationId: ETranslations.referral_title,
        freezeOnBlur,
        // It is there for its addresses.
        hideOnTabBar: true,
        rewrite: '/refer-friends',
        children: referFriendsRouters,
      },
      ...(developerRouters
        ? [
            {
              name: ETabRoutes.Developer,
              // `as const` keeps the icon name a literal type inside the conditional spread, where
              // it could widen to string. The title below is plain text, not an ETranslations key.
              tabBarIcon: () => 'CodeBracketsOutline' as const,
              translationId: 'Developer',
              freezeOnBlur,
              rewrite: '/developer',
              children: developerRouters,
            },
          ]
        : []),
    ],
    [freezeOnBlur, md, perpDisabled, isPerpOnWeb, developerRouters],
  )
}
