/** What `emit` takes after the name: the payload, or nothing for an event without one. */
type PayloadArguments<Payloads> = {
  [Name in keyof Payloads]: [Payloads[Name]] extends [undefined]
    ? [payload?: undefined]
    : [payload: Payloads[Name]]
}

/** Publish and subscribe by name. It keeps no history: who listens later hears only what comes later. */
export function createEventBus<Payloads>({ onListenerError }: { onListenerError: (error: unknown) => void }) {
  type Arguments = PayloadArguments<Payloads>
  type Listener<Name extends keyof Payloads> = (...payload: Arguments[Name]) => unknown

  const listeners: { [Name in keyof Payloads]?: readonly Listener<Name>[] } = {}

  return {
    on<Name extends keyof Payloads>(name: Name, listener: Listener<Name>): void {
      listeners[name] = [...(listeners[name] ?? []), listener]
    },

    /** Takes back one `on`, so that two screens may share a listener. */
    off<Name extends keyof Payloads>(name: Name, listener: Listener<Name>): void {
      const index = listeners[name]?.indexOf(listener) ?? -1
      if (index >= 0) listeners[name] = listeners[name]?.toSpliced(index, 1)
    },

    /** Waits for nobody. A listener's failure reaches neither the emitter nor the other listeners. */
    emit<Name extends keyof Payloads>(name: Name, ...payload: Arguments[Name]): void {
      listeners[name]?.forEach((listener) => {
        const call = async () => listener(...payload)
        call().catch(onListenerError)
      })
    },

    isHeard: (name: keyof Payloads): boolean => Boolean(listeners[name]?.length),
  }
}
