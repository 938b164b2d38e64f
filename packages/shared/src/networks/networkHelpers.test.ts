import { describe, expect, it } from 'vitest'
import { networkHelpers } from './networkHelpers'

describe('networkHelpers', () => {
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

  it('shows main networks until turned off and test networks once turned on', () => {
    const isShown = (isTestnet: boolean, isOn?: boolean) =>
      networkHelpers.isEnabledNetworksInAllNetworks({
        networkId: 'evm--1',
        isTestnet,
        enabledNetworks: isOn === undefined ? {} : { 'evm--1': isOn },
        disabledNetworks: isOn === undefined ? {} : { 'evm--1': !isOn },
      })
    expect([isShown(false), isShown(false, false), isShown(false, true)]).toEqual([true, false, true])
    expect([isShown(true), isShown(true, false), isShown(true, true)]).toEqual([false, false, true])
  })
})
