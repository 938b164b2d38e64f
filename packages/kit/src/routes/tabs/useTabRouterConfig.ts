import { use, useMemo } from 'react'
import type { TabNavigatorConfig } from '@components/index'
import { homePages } from '@kit/views/Home/pages'
import { ETranslations } from '@shared/locale/ETranslations'
import { ETabRoutes } from '@shared/routes'
import { listPages } from '../pageTable'
import { TabFreezeOnBlurContext } from '../TabFreezeOnBlurContext'

const homeRouters = listPages(homePages)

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
    ],
    [freezeOnBlur],
  )
}
