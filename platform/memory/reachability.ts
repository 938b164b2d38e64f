/*
 * Holds one online flag, true at first, and a Set of listeners that `setOnline` calls
 * synchronously.
 */
import type { Reachability } from '../ports/reachability'

/** A device whose connection a test switches on and off. */
export const createMemoryReachability = (): Reachability & { setOnline: (isOnline: boolean) => void } => {
  const listeners = new Set<(isOnline: boolean) => void>()
  let online = true
  return {
    isOnline: () => online,
    onChange: (listener) => {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
    setOnline: (isOnline) => {
      // Setting the same state again tells nobody, so listeners hear only real changes.
      if (isOnline === online) return
      online = isOnline
      for (const listener of listeners) listener(isOnline)
    },
  }
}
