/*
 * Puts questions about a second screen to the platform and turns a failed answer into a plain one:
 * false, an empty list or null. The two yes-or-no questions also leave their answer in
 * `CacheResult`, which a failure doesn't touch, so an earlier answer stays there. The functions
 * that end a listener are kept in one shared set, so that listeners can go singly or all at once.
 */
import { platform } from '@platform/index'
import type { ScreenArea } from '@platform/ports/dualScreen'

/** The last known answers, for what can't wait for new ones. */
export const CacheResult: { isDualScreenDevice?: boolean; isSpanning?: boolean } = {}

const subscriptions = new Set<() => void>()

/** Questions about a second screen. A device that doesn't answer counts as one without. */
export const dualScreen = {
  isDualScreenDevice: async (): Promise<boolean> => {
    try {
      return (CacheResult.isDualScreenDevice = await platform.dualScreen.isDualScreenDevice())
    } catch {
      return false
    }
  },
  isSpanning: async (): Promise<boolean> => {
    try {
      return (CacheResult.isSpanning = await platform.dualScreen.isSpanning())
    } catch {
      return false
    }
  },
  getWindowRects: (): Promise<ScreenArea[]> => platform.dualScreen.windowRects().catch(() => []),
  getHingeBounds: (): Promise<ScreenArea | null> => platform.dualScreen.hingeBounds().catch(() => null),
  addSpanningListener: (listener: (event: { isSpanning: boolean }) => void): { remove: () => void } => {
    const stop = platform.dualScreen.subscribe(listener)
    subscriptions.add(stop)
    return {
      remove: () => {
        // Taken out of the set first, so that a later `removeAllSpanningListeners` doesn't stop it
        // again.
        subscriptions.delete(stop)
        stop()
      },
    }
  },
  removeAllSpanningListeners: (): void => {
    for (const stop of subscriptions) stop()
    subscriptions.clear()
  },
}
