/*
 * Assembles the route tree from the tab, onboarding and modal configurations.
 */
import { useMemo } from 'react'
import { ERootRoutes } from '@shared/routes'
import type { RouteTree } from './createLinking'
import { modalRouter } from './modals/modalRouter'
import { onboardingRouterV2Config } from './onboarding/onboardingRouterV2Config'
import { useTabRouterConfig } from './tabs/useTabRouterConfig'

/** All routes with what stands in them. */
export function useRootRouter(): readonly RouteTree[] {
  const tabs = useTabRouterConfig()
  // modalRouter stands under both Modal and iOSFullScreen, since both navigators render it. Only
  // the tabs vary at run time, so the tree is rebuilt just when they change.
  return useMemo(
    () => [
      { name: ERootRoutes.Main, rewrite: '/', children: tabs },
      { name: ERootRoutes.Onboarding, children: onboardingRouterV2Config },
      { name: ERootRoutes.Modal, children: modalRouter },
      { name: ERootRoutes.iOSFullScreen, children: modalRouter },
    ],
    [tabs],
  )
}
