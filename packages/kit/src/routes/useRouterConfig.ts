import { useMemo } from 'react'
import { ERootRoutes } from '@shared/routes'
import { createLinking } from './createLinking'
import { modalRouter } from './modals/modalRouter'
import { onboardingRouterV2Config } from './onboarding/onboardingRouterV2Config'
import { rootRouter } from './rootRouter'
import { useTabRouterConfig } from './tabs/useTabRouterConfig'

/** A page has one address of its own, which is that over the other pages. */
const fullScreenRouter = modalRouter.map((stack) => ({
  ...stack,
  children: stack.children.map((page) => ({ ...page, exact: false })),
}))

/** The app's areas, and the addresses of the pages in them. */
export function useRouterConfig() {
  const tabs = useTabRouterConfig()
  return useMemo(() => {
    const linking = createLinking([
      { name: ERootRoutes.Main, rewrite: '/', children: tabs },
      { name: ERootRoutes.Onboarding, children: onboardingRouterV2Config },
      { name: ERootRoutes.Modal, children: modalRouter },
      { name: ERootRoutes.iOSFullScreen, children: fullScreenRouter },
    ])
    return { containerProps: { linking }, routerConfig: rootRouter }
  }, [tabs])
}
