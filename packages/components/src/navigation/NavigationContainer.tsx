import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  NavigationContainer as LibraryContainer,
  type LinkingOptions,
  type NavigationState,
} from '@react-navigation/native'
import { useMemo, useRef, type ReactNode } from 'react'
import type { RootParamList } from '@shared/routes'
import { overlayStack } from '../overlay/overlayStack'
import { rootNavigationRef } from './rootNavigationRef'
import { useRouterListeners } from './routerEvents'
import { useStepOverClosedPages } from './useStepOverClosedPages'

type NavigationContainerProps = {
  /** Gives the pages their addresses; without it the browser's Back leaves the app. */
  linking?: LinkingOptions<RootParamList>
  onReady?: () => void
  children: ReactNode
}

/** Parameters stay out of the address and the browser's history, but for those that a page's path names. */
const withoutParameters = (linking: LinkingOptions<RootParamList>): LinkingOptions<RootParamList> => ({
  ...linking,
  getPathFromState: (...page) => (linking.getPathFromState ?? getPathFromState)(...page).split('?')[0],
})

/** Holds the app's pages, and tells of their changes. */
export function NavigationContainer({ linking, onReady, children }: NavigationContainerProps) {
  const listeners = useRouterListeners()
  const addresses = useMemo(() => linking && withoutParameters(linking), [linking])
  const toState = linking?.getStateFromPath ?? getStateFromPath
  const isReady = useStepOverClosedPages((path) => toState(path, linking?.config) !== undefined)
  const page = useRef<string>(undefined)

  const tell = (state: NavigationState | undefined) => {
    for (const listener of listeners.current) listener(state)
  }
  const onStateChange = (state: NavigationState | undefined) => {
    const shown = state && findFocusedRoute(state)?.key
    if (shown !== page.current) overlayStack.closeTransient()
    page.current = shown
    tell(state)
  }
  // Who listened before there were pages would hear of the first ones only once they change.
  const start = () => {
    tell(rootNavigationRef.current?.getRootState())
    onReady?.()
  }

  if (!isReady) return null
  return (
    <LibraryContainer
      ref={rootNavigationRef}
      linking={addresses}
      documentTitle={{ enabled: false }}
      onReady={start}
      onStateChange={onStateChange}
    >
      {children}
    </LibraryContainer>
  )
}
