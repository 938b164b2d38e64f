/*
 * Builds the navigation from the router config and wraps it in what the pages share: router
 * listeners, the tab freeze setting and the window layer named "pages". The children are inside
 * the navigation container but outside that layer, so what blocks the layer doesn't cover them.
 */
import { memo, useRef, type ReactNode } from 'react'
import {
  NavigationContainer as KitNavigationContainer,
  RootStackNavigator,
  RouterEventProvider,
  WindowLayer,
  type RouterListener,
} from '@components/index'
import { TabFreezeOnBlurContainer } from './TabFreezeOnBlurContainer'
import { useRouterConfig } from './useRouterConfig'

/** The app's pages. Its children stand beside them, and reach them by `useAppNavigation`. */
export const NavigationContainer = memo(function NavigationContainer({ children }: { children?: ReactNode }) {
  const { containerProps, routerConfig } = useRouterConfig()
  // One array for the component's whole life, so the provider's value stays the same across
  // renders.
  const listeners = useRef<RouterListener[]>([])
  return (
    <RouterEventProvider value={listeners}>
      <KitNavigationContainer {...containerProps}>
        <TabFreezeOnBlurContainer>
          <WindowLayer name="pages">
            <RootStackNavigator config={routerConfig} />
          </WindowLayer>
        </TabFreezeOnBlurContainer>
        {children}
      </KitNavigationContainer>
    </RouterEventProvider>
  )
})
