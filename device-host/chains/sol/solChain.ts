import { createRequire } from 'node:module'
import { describeTestNetwork } from '../describeTestNetwork'
import type { LocalChain } from '../LocalChain'

const coin = { symbol: 'SOL', decimals: 9 }

/** The machine is native code, which comes as a package for each system that there is one for. */
const isInstalled = () => {
  const { resolve } = createRequire(import.meta.url)
  const builds = process.platform === 'linux' ? ['-gnu', '-musl'] : ['']
  return builds.some((build) => {
    try {
      return Boolean(resolve(`litesvm-${process.platform}-${process.arch}${build}`))
    } catch {
      return false
    }
  })
}

/** Solana's own machine, run by this process, with blocks that come by the clock. */
export const solChain = (): LocalChain => {
  const network = describeTestNetwork({
    impl: 'sol',
    chainId: 'localnet',
    code: 'sol',
    name: 'Local test Solana',
    ...coin,
    feeMeta: coin,
  })
  return {
    network,
    isInstalled,
    readAddress: async (text) => {
      const { isAddress } = await import('@solana/kit')
      return isAddress(text) ? { address: text, displayAddress: text } : undefined
    },
    start: async ({ stateDir }) => {
      const { runSolanaChain } = await import('./runSolanaChain')
      return runSolanaChain({ network, stateDir })
    },
  }
}
