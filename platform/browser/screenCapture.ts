/*
 * Hides the whole page while somebody holds it and the app is not active. Changes of the app's
 * state and of the holders lead to the same check.
 */
import type { AppState } from '../ports/appState'
import type { ScreenCapture } from '../ports/screenCapture'

export function createScreenCapture({ appState }: { appState: AppState }): ScreenCapture {
  const holders = new Set<symbol>()
  const update = () => {
    const isCovered = holders.size > 0 && appState.current() !== 'active'
    document.documentElement.style.visibility = isCovered ? 'hidden' : ''
  }
  appState.subscribe(update)
  return {
    prevent: () => {
      // A symbol of its own for each call: one caller's release doesn't end another's hold.
      const holder = Symbol('holder')
      holders.add(holder)
      update()
      return () => {
        holders.delete(holder)
        update()
      }
    },
  }
}
