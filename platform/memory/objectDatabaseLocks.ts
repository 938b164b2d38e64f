/*
 * Grants a named lock to one callback at a time: `holders` maps each name to its present holder,
 * and a request either waits for that holder to end or takes its place by stealing.
 */
import type { OwnershipLocks } from '../objectDatabase/acquireOwnership'

/** Exclusive locks between databases opened in one process, as a browser keeps them between tabs. */
export function createMemoryLocks(): OwnershipLocks {
  const holders = new Map<string, { lose: (error: Error) => void; ended: Promise<unknown> }>()

  return {
    async request(name, { steal, signal }, callback) {
      const aborted = new Promise<never>((_, reject) => {
        signal?.addEventListener('abort', () => reject(signal.reason))
      })
      // Keeps an abort that nobody awaits from becoming an unhandled rejection.
      aborted.catch(() => undefined)
      if (steal) holders.get(name)?.lose(new DOMException('The lock was stolen', 'AbortError'))
      else {
        // Looks again after each wait, since another waiter may have taken the lock first.
        for (let holder = holders.get(name); holder; holder = holders.get(name)) {
          await Promise.race([holder.ended, aborted])
        }
      }

      let lose: (error: Error) => void = () => undefined
      const lost = new Promise<never>((_, reject) => {
        lose = reject
      })
      const held = Promise.race([callback(), lost])
      const holder = { lose, ended: held.catch(() => undefined) }
      holders.set(name, holder)
      try {
        return await held
      } finally {
        // After a steal the name belongs to the new holder, whose entry must stay.
        if (holders.get(name) === holder) holders.delete(name)
      }
    },
  }
}
