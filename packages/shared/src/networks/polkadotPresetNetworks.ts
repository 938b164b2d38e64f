/*
 * Describes the preset networks of the Polkadot family, which share one implementation and differ
 * in chain id, coin and explorer. presetNetworksMap spreads them in last, so their order here is
 * their order at the end of the lists.
 */
import { IMPL_DOT } from './chainImpls'
import { createPresetNetwork } from './createPresetNetwork'

/**
 * Each key must equal its record's shortcode, since lookups by shortcode take their types from the
 * keys. The chain id becomes part of the network id, as in "dot--asset-hub", so changing it
 * changes the id under which accounts are stored.
 */
export const polkadotPresetNetworks = {
  dot: createPresetNetwork({
    impl: IMPL_DOT,
    chainId: 'polkadot',
    shortcode: 'dot',
    name: 'Polkadot',
    symbol: 'DOT',
    decimals: 10,
    explorerURL: 'https://polkadot.subscan.io',
  }),
  assethubPolkadot: createPresetNetwork({
    impl: IMPL_DOT,
    chainId: 'asset-hub',
    shortcode: 'assethubPolkadot',
    name: 'Polkadot Asset Hub',
    symbol: 'DOT',
    decimals: 10,
    explorerURL: 'https://assethub-polkadot.subscan.io',
  }),
  assethubKusama: createPresetNetwork({
    impl: IMPL_DOT,
    chainId: 'kusama-assethub',
    shortcode: 'assethubKusama',
    name: 'Kusama Asset Hub',
    symbol: 'KSM',
    decimals: 12,
    explorerURL: 'https://assethub-kusama.subscan.io',
  }),
  joystream: createPresetNetwork({
    impl: IMPL_DOT,
    chainId: 'joystream',
    shortcode: 'joystream',
    name: 'Joystream',
    symbol: 'JOY',
    decimals: 10,
    explorerURL: 'https://joystream.subscan.io',
  }),
  hydration: createPresetNetwork({
    impl: IMPL_DOT,
    chainId: 'hydration',
    shortcode: 'hydration',
    name: 'Hydration',
    symbol: 'HDX',
    decimals: 12,
    explorerURL: 'https://hydration.subscan.io',
  }),
}
