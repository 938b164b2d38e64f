import { useSyncExternalStore } from 'react'
import { platform } from '@platform/index'

/** False while the app is in the background. */
export const useIsAppActive = (): boolean =>
  useSyncExternalStore(platform.appState.subscribe, platform.appState.current) === 'active'
