type Member<Message> = { send: (message: Message) => void; leave: () => void }

/** Carries messages between simulated things. */
export type SimulatedAir = {
  /** Whoever joined a channel hears all others there. */
  join: <Message>(channel: string, onMessage: (message: Message) => void) => Member<Message>
  /** Waits until nobody else has the name. It is given back by the function, or by the end of the window. */
  take: (name: string) => Promise<() => void>
  /** Tells when a name that was taken is free again. */
  watch: (name: string, onFree: () => void) => () => void
}

const nothing = () => undefined

/** Between the windows of a browser, and within a Node process. */
export function createChannelAir(): SimulatedAir {
  // Node has none, and no windows that end without a word.
  const locks: LockManager | undefined = globalThis.navigator?.locks
  return {
    join: <Message>(name: string, onMessage: (message: Message) => void) => {
      const channel = new BroadcastChannel(name)
      channel.addEventListener('message', ({ data }: MessageEvent<Message>) => onMessage(data))
      return { send: (message) => channel.postMessage(message), leave: () => channel.close() }
    },
    take: (name) =>
      new Promise((resolve) => {
        if (!locks) return resolve(nothing)
        return void locks.request(name, () => new Promise<void>((free) => resolve(free)))
      }),
    watch: (name, onFree) => {
      const controller = new AbortController()
      locks?.request(name, { signal: controller.signal }, onFree).catch(nothing)
      return () => controller.abort()
    },
  }
}

/** Within one test. */
export function createMemoryAir(): SimulatedAir {
  const channels = new Map<string, Set<{ hear: (message: unknown) => void }>>()
  return {
    join: <Message>(name: string, onMessage: (message: Message) => void) => {
      const members = channels.get(name) ?? new Set()
      channels.set(name, members)
      // Only what was sent on this channel gets here.
      const member = { hear: (message: unknown) => onMessage(message as Message) }
      members.add(member)
      return {
        send: (message) => {
          for (const other of members) {
            if (other !== member) queueMicrotask(() => members.has(other) && other.hear(message))
          }
        },
        leave: () => members.delete(member),
      }
    },
    take: async () => nothing,
    watch: () => nothing,
  }
}
