import type { ServerNetwork } from '@shared/types/serverNetwork'
import { bitcoinPresetNetworks } from './bitcoinPresetNetworks'
import { IMPL_AGGREGATE, IMPL_ALLNETWORKS } from './chainImpls'
import { cosmosPresetNetworks } from './cosmosPresetNetworks'
import { createPresetNetwork } from './createPresetNetwork'
import { evmPresetNetworks } from './evmPresetNetworks'
import { otherPresetNetworks } from './otherPresetNetworks'
import { polkadotPresetNetworks } from './polkadotPresetNetworks'

const { btc, ...bitcoinFamilyNetworks } = bitcoinPresetNetworks

/** The networks that ship with the app, by shortcode, in the order in which lists show them. */
export const presetNetworksMap = {
  zodoradaz: createPresetNetwork({
    impl: IMPL_ALLNETWORKS,
    chainId: '0',
    shortcode: 'zodoradaz',
    name: 'All networks',
    symbol: '',
    decimals: 0,
    explorerURL: '',
    isAllNetworks: true,
  }),
  btc,
  ...evmPresetNetworks,
  ...otherPresetNetworks,
  ...bitcoinFamilyNetworks,
  ...cosmosPresetNetworks,
  ...polkadotPresetNetworks,
} satisfies Record<string, ServerNetwork>

const presetNetworks: ServerNetwork[] = Object.values(presetNetworksMap)

export function getPresetNetworks(): ServerNetwork[] {
  return presetNetworks
}

/** Stands for the network of tokens that are summed over several networks. It is in no list. */
export const dangerAggregateTokenNetworkRepresent: ServerNetwork = createPresetNetwork({
  impl: IMPL_AGGREGATE,
  chainId: '0',
  shortcode: 'aggregate',
  name: 'Multiple networks',
  symbol: '',
  decimals: 0,
  explorerURL: '',
})
