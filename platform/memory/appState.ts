/*
 * Holds the app's state for tests, which call change: it stores the new state before telling the
 * listeners, so current already agrees.
 */
import type { AppState, AppStateName } from '../ports/appState'
import { createListeners } from '../common/createListeners'

export function createMemoryAppState(): AppState & { change: (next: AppStateName) => void } {
  const listeners = createListeners<AppStateName>()
  let state: AppStateName = 'active'
  return {
    current: () => state,
    subscribe: listeners.subscribe,
    change: (next) => {
      state = next
      listeners.emit(next)
    },
  }
}
