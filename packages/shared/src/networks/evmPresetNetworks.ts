/*
 * Builds the table of preset EVM networks. Each entry passes through createEvmNetwork, which adds
 * what EVM chains share, and then through createPresetNetwork, which adds the defaults of preset
 * networks in general. Both spread the given fields last, so the more specific value wins at each
 * step. The table's keys repeat each entry's shortcode, and nothing but care keeps the two equal.
 */
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { IMPL_EVM } from './chainImpls'
import { createPresetNetwork } from './createPresetNetwork'

/**
 * isEIP1559FeeEnabled is required, so a new network doesn't compile until it states its fee model;
 * isWithL1BaseFee may be left out and then counts as false.
 */
type EvmPresetFields = Pick<ServerNetwork, 'chainId' | 'shortcode' | 'name' | 'symbol' | 'explorerURL'> &
  Partial<ServerNetwork> & { isEIP1559FeeEnabled: boolean; isWithL1BaseFee?: boolean }

/**
 * Both flags are taken out of the rest, so they end up inside feeMeta and not at the top level of
 * the network.
 */
function createEvmNetwork({ isEIP1559FeeEnabled, isWithL1BaseFee = false, ...fields }: EvmPresetFields) {
  // The coin has 18 decimals, but fees are counted in Gwei with 9, which replaces the general
  // default of counting them in the coin: 1 ETH is 10^18 wei, or 10^9 Gwei. An entry with its own
  // feeMeta would replace this object as a whole and lose both flags.
  return createPresetNetwork({
    impl: IMPL_EVM,
    decimals: 18,
    feeMeta: { decimals: 9, symbol: 'Gwei', isEIP1559FeeEnabled, isWithL1BaseFee },
    ...fields,
  })
}

/**
 * Ids are derived from impl and chainId, so chain '10' gets IMPL_EVM followed by '--10', and two
 * entries with one chainId would share an id. shortname falls back to name: base needs none, while
 * optimism sets 'Optimism' to avoid 'OP Mainnet'. Other defaults are overridden in the same way,
 * as localtest does with isTestnet and mc with backendIndex.
 */
export const evmPresetNetworks = {
  eth: createEvmNetwork({
    chainId: '1',
    shortcode: 'eth',
    name: 'Ethereum',
    symbol: 'ETH',
    explorerURL: 'https://etherscan.io',
    isEIP1559FeeEnabled: true,
  }),
  bsc: createEvmNetwork({
    chainId: '56',
    shortcode: 'bsc',
    name: 'BNB Chain',
    symbol: 'BNB',
    explorerURL: 'https://bscscan.com',
    isEIP1559FeeEnabled: false,
  }),
  polygon: createEvmNetwork({
    chainId: '137',
    shortcode: 'polygon',
    name: 'Polygon',
    symbol: 'POL',
    explorerURL: 'https://polygonscan.com',
    isEIP1559FeeEnabled: true,
  }),
  arbitrum: createEvmNetwork({
    chainId: '42161',
    shortcode: 'arbitrum',
    name: 'Arbitrum One',
    shortname: 'Arbitrum',
    symbol: 'ETH',
    explorerURL: 'https://arbiscan.io',
    isEIP1559FeeEnabled: true,
  }),
  optimism: createEvmNetwork({
    chainId: '10',
    shortcode: 'optimism',
    name: 'OP Mainnet',
    shortname: 'Optimism',
    symbol: 'ETH',
    explorerURL: 'https://optimistic.etherscan.io',
    isEIP1559FeeEnabled: true,
    isWithL1BaseFee: true,
  }),
  base: createEvmNetwork({
    chainId: '8453',
    shortcode: 'base',
    name: 'Base',
    symbol: 'ETH',
    explorerURL: 'https://basescan.org',
    isEIP1559FeeEnabled: true,
    isWithL1BaseFee: true,
  }),
  avalanche: createEvmNetwork({
    chainId: '43114',
    shortcode: 'avalanche',
    name: 'Avalanche C-Chain',
    shortname: 'Avalanche',
    symbol: 'AVAX',
    explorerURL: 'https://snowtrace.io',
    isEIP1559FeeEnabled: true,
  }),
  zksyncera: createEvmNetwork({
    chainId: '324',
    shortcode: 'zksyncera',
    name: 'ZKsync Era',
    symbol: 'ETH',
    explorerURL: 'https://explorer.zksync.io',
    isEIP1559FeeEnabled: true,
  }),
  fevm: createEvmNetwork({
    chainId: '314',
    shortcode: 'fevm',
    name: 'Filecoin FEVM',
    shortname: 'FEVM',
    symbol: 'FIL',
    explorerURL: 'https://filfox.info/en',
    isEIP1559FeeEnabled: true,
  }),
  mc: createEvmNetwork({
    chainId: '88813',
    shortcode: 'mc',
    name: 'MC Chain',
    shortname: 'MC',
    symbol: 'MC',
    explorerURL: '',
    isEIP1559FeeEnabled: false,
    backendIndex: false,
  }),
  localtest: createEvmNetwork({
    chainId: '31337',
    shortcode: 'localtest',
    name: 'Local test chain',
    symbol: 'ETH',
    explorerURL: '',
    isEIP1559FeeEnabled: true,
    isTestnet: true,
  }),
}
