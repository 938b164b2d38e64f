/*
 * Answers from the browser's own online flag, at once or at each change.
 */
import type { Reachability } from '../ports/reachability'

export const createBrowserReachability = (): Reachability => ({
  isOnline: () => navigator.onLine,
  onChange: (listener) => {
    // One function for both events, since removing a listener takes the same one that was added.
    const tell = () => listener(navigator.onLine)
    window.addEventListener('online', tell)
    window.addEventListener('offline', tell)
    return () => {
      window.removeEventListener('online', tell)
      window.removeEventListener('offline', tell)
    }
  },
})
