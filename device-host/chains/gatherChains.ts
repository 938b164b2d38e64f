/*
 * Starts chains on demand and keeps one running instance of each. `open` shares the promise in the
 * map or starts the chain; when a chain ends or fails to start, its entry is removed, so that a
 * later call starts it anew. Stopping prevents further starts and ends what the map still holds.
 */
import type { LocalChain, RunningChain } from './LocalChain'

/** A chain that starts with the first call of `open`. */
export type ServedChain = LocalChain & { open: () => Promise<RunningChain> }

export type ServedChains = { list: ServedChain[]; stop: () => Promise<void> }

export const gatherChains = ({
  chains,
  stateDir,
}: {
  chains: readonly LocalChain[]
  stateDir: string
}): ServedChains => {
  const running = new Map<LocalChain, Promise<RunningChain>>()
  let isStopped = false

  /** Whatever ended it or stood in its way may be gone by the next call. */
  const restartWhenEnded = async ({
    chain,
    starting,
  }: {
    chain: LocalChain
    starting: Promise<RunningChain>
  }) => {
    try {
      // A chain that doesn't tell its end gets a promise that never settles, so its entry stays.
      const { ended = new Promise(() => undefined), stop } = await starting
      await ended
      if (isStopped) return
      await stop()
    } catch (error) {
      console.error(`${chain.network.name}:`, error instanceof Error ? error.message : error)
    }
    // Removed only after the old instance has stopped, so that two don't overlap.
    running.delete(chain)
  }

  const start = (chain: LocalChain): Promise<RunningChain> => {
    if (isStopped) return Promise.reject(new Error('The host is ending'))
    const starting = chain.start({ stateDir })
    // Stored before anything is awaited, so that calls at the same time share one start.
    running.set(chain, starting)
    void restartWhenEnded({ chain, starting })
    return starting
  }

  return {
    list: chains
      .filter((chain) => chain.isInstalled())
      .map((chain) => ({ ...chain, open: () => running.get(chain) ?? start(chain) })),
    stop: async () => {
      isStopped = true
      const stops = [...running.values()].map((starting) =>
        starting.then(
          (chain) => chain.stop(),
          () => undefined,
        ),
      )
      await Promise.all(stops)
    },
  }
}
