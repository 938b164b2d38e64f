import BigNumber from 'bignumber.js'
import type { ServedChain } from '../../../chains/gatherChains'
import { drawSign } from '../../../pictures'

/** Between the coins of these two chains. */
const ends = ['evm--31337', 'sol--localnet'] as const

/** Coins of the second chain for one of the first. */
const rate = new BigNumber(20)

/** Solana refuses to open an account for less. */
export const leastAmount = '0.001'

export const bridgeProvider = {
  provider: 'SimulatedBridge',
  providerName: 'Simulated bridge',
  providerLogo: drawSign({
    colour: '#59548a',
    lines: 'M8 32h32M15 36V16M33 36V16M8 24c4 0 7-4 7-8 0 10 18 10 18 0 0 4 3 8 7 8',
  }),
}

/** Where the bridge leads from a chain, and what it gives for one coin. Nothing where it doesn't begin. */
export const findBridge = (networkId: string): { toNetworkId: string; rate: BigNumber } | undefined => {
  const [first, second] = ends
  if (networkId === first) return { toNetworkId: second, rate }
  if (networkId === second) return { toNetworkId: first, rate: new BigNumber(1).div(rate) }
  return undefined
}

/** Both ends have to be there. Who has no exchange is spared the bridge, too. */
export const hasBridge = ({
  served,
  chains,
}: {
  served: ServedChain
  chains: readonly ServedChain[]
}): boolean => {
  const other = chains.find(({ network }) => network.id === findBridge(served.network.id)?.toNetworkId)
  return other !== undefined && [served, other].some(({ hasExchange }) => hasExchange)
}
