import { evmChain } from './evm/evmChain'
import type { LocalChain } from './LocalChain'
import { solChain } from './sol/solChain'
import { tbtcChain } from './tbtc/tbtcChain'

/** Each is a folder and a row, and starts with the first call about it. */
export const localChains: readonly LocalChain[] = [
  evmChain({ hasExchange: true, hasEarn: true, hasPerps: true, hasPast: true }),
  tbtcChain(),
  solChain(),
]
