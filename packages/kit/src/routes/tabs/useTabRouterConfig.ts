import { use, useMemo } from 'react'
import type { TabNavigatorConfig } from '@components/index'
import { discoveryPages, discoveryPath, multiTabBrowserPages } from '@kit/views/Discovery/pages'
import { homePages } from '@kit/views/Home/pages'
import { swapPages } from '@kit/views/Swap/pages'
import { ETranslations } from '@shared/locale/ETranslations'
import { ETabRoutes } from '@shared/routes'
import { listPages } from '../pageTable'
import { TabFreezeOnBlurContext } from '../TabFreezeOnBlurContext'

const homeRouters = listPages(homePages)
const swapRouters = listPages(swapPages)
const discoveryRouters = listPages(discoveryPages)
const multiTabBrowserRouters = listPages(multiTabBrowserPages)

/** The tabs, in the order of the tab bar. */
export function useTabRouterConfig(): readonly TabNavigatorConfig<ETabRoutes>[] {
  const { freezeOnBlur } = use(TabFreezeOnBlurContext)
  return useMemo(
    () => [
      {
        name: ETabRoutes.Home,
        tabBarIcon: () => 'WalletOutline',
        translationId: ETranslations.global_wallet,
        freezeOnBlur,
        rewrite: '/',
        children: homeRouters,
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
        name: ETabRoutes.Discovery,
        tabBarIcon: () => 'CompassOutline',
        translationId: ETranslations.global_browser,
        freezeOnBlur,
        rewrite: discoveryPath,
        children: discoveryRouters,
      },
      {
        name: ETabRoutes.MultiTabBrowser,
        tabBarIcon: () => 'CompassOutline',
        translationId: ETranslations.global_browser,
        freezeOnBlur,
        hideOnTabBar: true,
        tabBarEntry: ETabRoutes.Discovery,
        children: multiTabBrowserRouters,
      },
    ],
    [freezeOnBlur],
  )
}
