import { appEventBus } from '@shared/eventBus/appEventBus'
import type { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

type Options<Query, Answer> = {
  keyOf: (query: Query) => string
  /** Nothing when there is no answer. */
  find: (query: Query) => Promise<Answer | undefined>
  /** After these events the answers may be others. */
  changes: readonly EAppEventBusNames[]
  beforeRefresh?: () => Promise<void>
}

type Entry<Query, Answer> = { query: Query; answer?: Answer; users: number; lookups: number }

export type SharedLookup<Query, Answer> = {
  get: (query: Query) => Answer | undefined
  /** Looks the answer up, and tells when it may have come or changed. */
  follow: (query: Query, listener: () => void) => () => void
}

/**
 * For what many rows want to know of the same few things: each is looked up once, all rows hear of the answers
 * together, and a single listener waits for changes.
 */
export function createSharedLookup<Query, Answer>(
  options: Options<Query, Answer>,
): SharedLookup<Query, Answer> {
  const { keyOf, find, changes, beforeRefresh } = options
  const entries = new Map<string, Entry<Query, Answer>>()
  const listeners = new Set<() => void>()
  let waiting: Entry<Query, Answer>[] = []

  async function lookUp(wanted: Entry<Query, Answer>[]) {
    await Promise.all(
      wanted.map(async (entry) => {
        const lookup = ++entry.lookups
        const answer = await find(entry.query).catch(() => undefined)
        // An older lookup may end last.
        if (lookup === entry.lookups) entry.answer = answer
      }),
    )
    for (const listener of listeners) listener()
  }

  function lookUpSoon(entry: Entry<Query, Answer>) {
    waiting.push(entry)
    if (waiting.length > 1) return
    queueMicrotask(() => {
      const wanted = waiting
      waiting = []
      void lookUp(wanted)
    })
  }

  const refresh = async () => {
    await beforeRefresh?.()
    for (const [key, { users }] of entries) if (users === 0) entries.delete(key)
    await lookUp([...entries.values()])
  }

  return {
    get: (query) => entries.get(keyOf(query))?.answer,
    follow: (query, listener) => {
      if (listeners.size === 0) for (const name of changes) appEventBus.on(name, refresh)
      listeners.add(listener)
      const key = keyOf(query)
      const known = entries.get(key)
      const entry = known ?? { query, users: 0, lookups: 0 }
      entry.users += 1
      if (!known) {
        entries.set(key, entry)
        lookUpSoon(entry)
      }
      return () => {
        entry.users -= 1
        listeners.delete(listener)
        if (listeners.size > 0) return
        // Nobody hears of changes from now on, so that nothing may be kept.
        for (const name of changes) appEventBus.off(name, refresh)
        entries.clear()
      }
    },
  }
}
