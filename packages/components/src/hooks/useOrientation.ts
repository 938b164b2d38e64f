import { useSyncExternalStore } from 'react'

const landscape = () => window.matchMedia('(orientation: landscape)')

function subscribe(listener: () => void) {
  const query = landscape()
  query.addEventListener('change', listener)
  return () => query.removeEventListener('change', listener)
}

/** True while the window is wider than high, which gives a tablet room for two panes. */
export const useOrientation = (): boolean => useSyncExternalStore(subscribe, () => landscape().matches)
