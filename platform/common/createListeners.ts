/**
 * Keeps a set of listeners and calls them in order of subscription, over a copy, so they may
 * unsubscribe meanwhile.
 */
export function createListeners<T>() {
  const listeners = new Set<{ listener: (value: T) => void }>()
  return {
    isEmpty: () => listeners.size === 0,
    emit: (value: T) => [...listeners].forEach((entry) => entry.listener(value)),
    subscribe: (listener: (value: T) => void) => {
      const entry = { listener }
      listeners.add(entry)
      return () => {
        listeners.delete(entry)
      }
    },
  }
}
