import { useEffect } from 'react'
import type { TabNavigatorConfig } from '../routeConfigs'

const whenIdle = (run: () => void) =>
  'requestIdleCallback' in window ? requestIdleCallback(run) : setTimeout(run, 1000)

/** Loads the code of each tab's first page while there is nothing else to do, so that tabs open at once. */
export function usePreloadedPages(config: readonly TabNavigatorConfig[]): void {
  useEffect(() => {
    const pages = config.map(({ children }) => children[0]?.component)
    let isWanted = true
    const loadNext = () => {
      const page = pages.shift()
      if (!isWanted || !page) return
      // A page that can't be loaded now is loaded again, and says so, when it is opened.
      const loading = page.preload?.().catch(() => undefined) ?? Promise.resolve()
      void loading.then(() => whenIdle(loadNext))
    }
    whenIdle(loadNext)
    return () => {
      isWanted = false
    }
  }, [config])
}
