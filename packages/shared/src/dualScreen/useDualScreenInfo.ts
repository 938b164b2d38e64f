/*
 * Gives a component the state of the two screens: at first what `CacheResult` remembers, with no
 * areas, then a full read after mounting, and from then on what spanning events bring. The
 * listener lives as long as the component is mounted.
 */
import type { ScreenArea } from '@platform/ports/dualScreen'
import { useCallback, useEffect, useMemo, useState } from 'react'
import { CacheResult, dualScreen } from './dualScreen'

type DualScreenState = {
  isDualScreenDevice: boolean
  isSpanning: boolean
  windowRects: ScreenArea[]
  hingeBounds: ScreenArea | null
  isLoading: boolean
}

const readAreas = async () => {
  const [windowRects, hingeBounds] = await Promise.all([
    dualScreen.getWindowRects(),
    dualScreen.getHingeBounds(),
  ])
  return { windowRects, hingeBounds }
}

const readState = async (): Promise<DualScreenState> => {
  const [isDualScreenDevice, isSpanning, areas] = await Promise.all([
    dualScreen.isDualScreenDevice(),
    dualScreen.isSpanning(),
    readAreas(),
  ])
  return { isDualScreenDevice, isSpanning, ...areas, isLoading: false }
}

/** Whether there is a second screen, and how the app lies on the two. */
export function useDualScreenInfo(): DualScreenState & { refresh: () => Promise<void> } {
  const [state, setState] = useState<DualScreenState>(() => ({
    isDualScreenDevice: CacheResult.isDualScreenDevice ?? false,
    isSpanning: CacheResult.isSpanning ?? false,
    windowRects: [],
    hingeBounds: null,
    isLoading: true,
  }))
  // Replaces the whole state once all answers are there. `isLoading` isn't set back to true
  // meanwhile, so the old values stay on view during a refresh.
  const refresh = useCallback(() => readState().then(setState), [])

  useEffect(() => {
    void readState().then(setState)
    const subscription = dualScreen.addSpanningListener(async ({ isSpanning }) => {
      // The flag changes at once, while the old areas stay until the new ones are read. Both
      // updates build on the last state, so the second keeps the flag.
      setState((last) => ({ ...last, isSpanning }))
      const areas = await readAreas()
      setState((last) => ({ ...last, ...areas }))
    })
    return () => subscription.remove()
  }, [])

  return useMemo(() => ({ ...state, refresh }), [state, refresh])
}
