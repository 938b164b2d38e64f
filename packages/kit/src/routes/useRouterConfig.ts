import { useMemo } from 'react'
import type { RootStackNavigatorConfig } from '@components/index'
import { LazyLoadPage } from '@kit/components/LazyLoadPage/LazyLoadPage'
import { ERootRoutes } from '@shared/routes'
import { createLinking } from './createLinking'
import { rootRouter } from './rootRouter'
import { useRootRouter } from './useRootRouter'

const gallery: RootStackNavigatorConfig<ERootRoutes> = {
  name: ERootRoutes.Gallery,
  component: LazyLoadPage(() => import('../gallery/Gallery')),
}
const routerConfig = [...rootRouter, gallery]

export function useRouterConfig() {
  const routes = useRootRouter()
  return useMemo(() => ({ containerProps: { linking: createLinking(routes) }, routerConfig }), [routes])
}
