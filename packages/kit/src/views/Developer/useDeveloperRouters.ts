import { useEffect, useState } from 'react'
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import type { ModalFlowNavigatorConfig } from '@components/index'
import { LazyLoadRootTabPage } from '@kit/components/LazyLoadPage/LazyLoadRootTabPage'
import { ETabDeveloperRoutes } from '@shared/routes'

/** There before the other pages, so that the tab and its address are known at once. */
export const developerRootPage: ModalFlowNavigatorConfig = {
  name: ETabDeveloperRoutes.TabDeveloper,
  component: LazyLoadRootTabPage(() => import('./pages/TabDeveloper')),
  rewrite: '/',
}

/** The developer tab's pages, loaded in developer mode only. Otherwise there are none. */
export function useDeveloperRouters(): readonly ModalFlowNavigatorConfig[] | undefined {
  const [{ enabled }] = useDevSettingsPersistAtom()
  const [routers, setRouters] = useState<readonly ModalFlowNavigatorConfig[]>([developerRootPage])
  useEffect(() => {
    if (enabled) void import('./developerRouters').then((table) => setRouters(table.developerRouters))
  }, [enabled])
  return enabled ? routers : undefined
}
