type Listener<Value> = (value: Value) => void

/** Hands each event to whoever listens at that moment. A listener that fails keeps it from no other. */
export function createEmitter<Events extends object>() {
  const listeners: { [Name in keyof Events]?: Set<Listener<Events[Name]>> } = {}
  return {
    on<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): void {
      const set = (listeners[name] ??= new Set())
      set.add(listener)
    },
    off<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): void {
      listeners[name]?.delete(listener)
    },
    emit<Name extends keyof Events>(name: Name, value: Events[Name]): void {
      for (const listener of listeners[name] ?? []) {
        try {
          listener(value)
        } catch (error) {
          queueMicrotask(() => {
            throw error
          })
        }
      }
    },
  }
}
