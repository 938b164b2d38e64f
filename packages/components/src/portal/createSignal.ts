/**
 * A value kept outside of React, with get and subscribe in the shape that useSyncExternalStore
 * takes.
 */
export type Signal<Value> = {
  get: () => Value
  set: (value: Value) => void
  subscribe: (listener: () => void) => () => void
}

/** A value that tells its listeners when it changes. */
export function createSignal<Value>(initial: Value): Signal<Value> {
  const listeners = new Set<() => void>()
  let value = initial
  return {
    get: () => value,
    set: (next) => {
      if (Object.is(next, value)) return
      // Stored before the listeners run, as they read it again by get.
      value = next
      for (const listener of listeners) listener()
    },
    subscribe: (listener) => {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
  }
}
