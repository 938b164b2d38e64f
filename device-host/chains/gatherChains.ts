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

  const start = (chain: LocalChain): Promise<RunningChain> => {
    if (isStopped) return Promise.reject(new Error('The host is ending'))
    const starting = chain.start({ stateDir })
    running.set(chain, starting)
    starting.catch((error: unknown) => {
      console.error(`${chain.network.name}:`, error instanceof Error ? error.message : error)
      // What stands in its way may be gone by the next call.
      running.delete(chain)
    })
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
