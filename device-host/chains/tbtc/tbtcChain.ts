import { describeTestNetwork } from '../describeTestNetwork'
import type { LocalChain } from '../LocalChain'
import { findLitecoind } from './findLitecoind'

const coin = { symbol: 'TBTC', decimals: 8 }

/** Litecoin's node has Bitcoin's scripts, and never sees the texts of the addresses: those are Bitcoin's. */
export const tbtcChain = ({
  blockTime,
}: {
  /** Seconds after which a block takes up what waits. */
  blockTime?: number
} = {}): LocalChain => {
  const network = describeTestNetwork({
    impl: 'tbtc',
    chainId: 'regtest',
    code: 'tbtc',
    name: 'Local test Bitcoin',
    ...coin,
    feeMeta: coin,
  })
  return {
    network,
    isInstalled: () => findLitecoind() !== undefined,
    readAddress: async (text) => {
      const { readScript } = await import('./addresses')
      return readScript(text) ? { address: text, displayAddress: text } : undefined
    },
    start: async ({ stateDir }) => {
      const { runBitcoinChain } = await import('./runBitcoinChain')
      return runBitcoinChain({ network, stateDir, blockTime })
    },
  }
}
