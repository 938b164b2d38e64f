import type { AppState } from '../ports/appState'
import type { KeepAwake } from '../ports/keepAwake'

export function createKeepAwake({ appState }: { appState: AppState }): KeepAwake {
  const isSupported = 'wakeLock' in navigator
  const holders = new Set<symbol>()
  let lock: WakeLockSentinel | undefined
  let asking = false

  const update = async () => {
    if (!isSupported || asking) return
    if (holders.size === 0) {
      const held = lock
      lock = undefined
      await held?.release()
    } else if (appState.current() === 'active' && (!lock || lock.released)) {
      asking = true
      // Refused when the battery is low, for instance; the next return to the app asks again.
      lock = await navigator.wakeLock.request('screen').catch(() => undefined)
      asking = false
      if (holders.size === 0) await update()
    }
  }

  // The browser takes the lock away whenever the page is hidden.
  appState.subscribe(() => void update())

  return {
    isSupported,
    hold: () => {
      const holder = Symbol('holder')
      holders.add(holder)
      void update()
      return () => {
        holders.delete(holder)
        void update()
      }
    },
  }
}
