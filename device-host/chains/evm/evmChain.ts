import { describeTestNetwork } from '../describeTestNetwork'
import type { LocalChain } from '../LocalChain'

/** By default it runs a node of its own. */
export const evmChain = ({
  nodeUrl,
  blockTime,
  hasExchange = false,
  hasEarn = false,
  hasPerps = false,
  hasPast = false,
}: {
  nodeUrl?: string
  /** Seconds between blocks; without it each transaction gets its own at once. */
  blockTime?: number
  /** Puts an exchange there, which makes prices, too. */
  hasExchange?: boolean
  /** Puts there what one lends and stakes with. Needs the exchange. */
  hasEarn?: boolean
  /** Lets perpetuals be traded for its test dollars. Needs the exchange. */
  hasPerps?: boolean
  /** Lets simulated traders have used it for a month, if the chain is new. */
  hasPast?: boolean
} = {}): LocalChain => {
  const network = describeTestNetwork({
    impl: 'evm',
    chainId: '31337',
    name: 'Local test chain',
    symbol: 'ETH',
    decimals: 18,
    feeMeta: { decimals: 9, symbol: 'Gwei', isEIP1559FeeEnabled: true, isWithL1BaseFee: false },
  })
  return {
    network,
    hasExchange,
    hasEarn,
    hasPerps,
    isInstalled: () => true,
    readAddress: async (text) => (await import('./readAddress')).readAddress(text),
    start: async ({ stateDir }) => {
      const { runEvmChain } = await import('./runEvmChain')
      return runEvmChain({ network, stateDir, nodeUrl, blockTime, hasExchange, hasEarn, hasPast })
    },
  }
}
