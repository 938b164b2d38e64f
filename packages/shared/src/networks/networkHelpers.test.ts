/*
 * Pins down how network ids are taken apart, which of them count as Bitcoin, and when the
 * all-networks view includes a network. The helpers run against the real presets and build
 * settings, without mocks.
 */
import { describe, expect, it } from 'vitest'
import { networkHelpers } from './networkHelpers'

describe('networkHelpers', () => {
  // Only the first separator splits, so "dot--a--b" keeps "a--b" as its chain id. An id without a
  // separator is all implementation.
  it.each([
    ['evm--1', 'evm', '1'],
    ['cosmos--cosmoshub-4', 'cosmos', 'cosmoshub-4'],
    ['dot--a--b', 'dot', 'a--b'],
    ['evm', 'evm', ''],
    ['evm--', 'evm', ''],
    ['', '', ''],
  ])('reads %j', (networkId, impl, chainId) => {
    expect(networkHelpers.parseNetworkId({ networkId })).toEqual({ impl, chainId })
  })

  it('gives chain ids in decimal or hex, and leaves those that are no numbers', () => {
    expect(networkHelpers.getNetworkChainId({ networkId: 'evm--42161' })).toBe('42161')
    // 42161 is a4b1 in hex. The Tron id below already has its prefix, so it isn't all digits and
    // passes unchanged.
    expect(networkHelpers.getNetworkChainId({ networkId: 'evm--42161', hex: true })).toBe('0xa4b1')
    expect(networkHelpers.getNetworkChainId({ networkId: 'tron--0x2b6653dc', hex: true })).toBe('0x2b6653dc')
    expect(networkHelpers.getNetworkChainId({ networkId: 'cosmos--juno-1', hex: true })).toBe('juno-1')
  })

  it('counts Bitcoin test networks as Bitcoin, and its forks not', () => {
    const bitcoin = ['btc--0', 'tbtc--0', 'tbtc--1', 'ltc--0', 'bch--0', undefined]
    expect(bitcoin.map((id) => networkHelpers.isBTCNetwork(id))).toEqual([
      true,
      true,
      true,
      false,
      false,
      false,
    ])
  })

  it.each([
    {
      what: 'main networks until turned off',
      networkId: 'evm--1',
      isTestnet: false,
      shown: [true, false, true],
    },
    {
      what: 'test networks once turned on',
      networkId: 'evm--5',
      isTestnet: true,
      shown: [false, false, true],
    },
    {
      what: 'the test networks of a local start until turned off',
      networkId: 'sol--localnet',
      isTestnet: true,
      shown: [true, false, true],
    },
  ])('shows $what', ({ networkId, isTestnet, shown }) => {
    // Without an argument both records are empty, as for a user who has chosen nothing. Otherwise
    // they hold opposite values, so the choice is seen whichever record the helper reads.
    const isShown = (isOn?: boolean) =>
      networkHelpers.isEnabledNetworksInAllNetworks({
        networkId,
        isTestnet,
        enabledNetworks: isOn === undefined ? {} : { [networkId]: isOn },
        disabledNetworks: isOn === undefined ? {} : { [networkId]: !isOn },
      })
    // Untouched, turned off, turned on: the order of the values in `shown`.
    expect([isShown(), isShown(false), isShown(true)]).toEqual(shown)
  })
})
