/*
 * Guards the preset networks as a whole: their records must be consistent, well-known ids must not
 * change, and each implementation with a main network must have one on offer.
 */
import { expect, it } from 'vitest'
import { OFFERED_NETWORK_IDS } from '@shared/constants/buildSettings'
import { getPresetNetworks, presetNetworksMap } from './presetNetworks'

it('has consistent records: own id, own shortcode, id made of implementation and chain id', () => {
  const networks = getPresetNetworks()
  // A Set drops duplicates, so a repeated id makes it smaller than the list.
  expect(new Set(networks.map(({ id }) => id)).size).toBe(networks.length)
  // Compared position by position, so a record under a key other than its own shortcode fails.
  expect(networks.map(({ shortcode }) => shortcode)).toEqual(Object.keys(presetNetworksMap))
  // Comparing with an empty list makes a failure print the offending networks.
  expect(networks.filter(({ id, impl, chainId }) => id !== `${impl}--${chainId}`)).toEqual([])
})

it('keeps the ids that stored accounts and other services know', () => {
  const { eth, btc, trx, sol, arbitrum, assethubPolkadot, localtest } = presetNetworksMap
  expect([eth, btc, trx, sol, arbitrum, assethubPolkadot, localtest].map(({ id }) => id)).toEqual([
    'evm--1',
    'btc--0',
    'tron--0x2b6653dc',
    'sol--101',
    'evm--42161',
    'dot--asset-hub',
    'evm--31337',
  ])
})

it('offers a network of every chain, also of those that only a device has accounts on', () => {
  const networks = getPresetNetworks().filter(({ isTestnet }) => !isTestnet)
  const offered = networks.filter(({ id }) => OFFERED_NETWORK_IDS.includes(id))
  const implsOf = (list: typeof networks) => new Set(list.map(({ impl }) => impl))
  // Sets are compared by content, whatever their order, so this fails once an implementation has
  // main networks but none of them is offered.
  expect(implsOf(offered)).toEqual(implsOf(networks))
  // Nobody can choose the others. Whoever adds a network is to notice.
  expect(networks.filter((network) => !offered.includes(network)).map(({ shortcode }) => shortcode)).toEqual([
    'fevm',
    'osmosis',
    'juno',
    'akash',
    'fetch',
    'secretnetwork',
    'assethubKusama',
    'joystream',
    'hydration',
  ])
})
