/*
 * Reads the app's state from the page's visibility whenever asked, and passes changes to
 * subscribers through one listener on the document.
 */
import type { AppState, AppStateName } from '../ports/appState'
import { createListeners } from '../common/createListeners'

export function createAppState(): AppState {
  const listeners = createListeners<AppStateName>()
  const current = () => (document.visibilityState === 'visible' ? 'active' : 'background')
  document.addEventListener('visibilitychange', () => listeners.emit(current()))
  return { current, subscribe: listeners.subscribe }
}
