/*
 * Tests how the network list is put together from presets, the server's networks and the user's
 * own, how it is filtered, and which server networks are accepted. The real presets serve as data,
 * and small builders make custom and server networks for a chain id. Each test passes only the
 * sources that it is about, and `build` fills in the rest.
 */
import { describe, expect, it } from 'vitest'
import { ENetworkStatus } from '@shared/enums/networkStatus'
import { getPresetNetworks, presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { buildCustomNetwork } from '../customNetworks/buildCustomNetwork'
import { sortOutServerNetworks } from '../customNetworks/sortOutServerNetworks'
import { buildNetworkList } from './buildNetworkList'
import type { NetworkSources } from './buildNetworkList'
import { filterNetworks } from './filterNetworks'

const { zodoradaz, btc, eth, bsc, localtest } = presetNetworksMap
/**
 * The names "Mine" and "Server" show in the results which source won where both have the same
 * chain.
 */
const customNetwork = (chainId: number) =>
  buildCustomNetwork({
    chainId,
    networkName: `Mine ${chainId}`,
    symbol: 'M',
    blockExplorerUrl: '',
    isEIP1559FeeEnabled: true,
  })
/**
 * Copies a preset EVM network, so that impl and decimals are acceptable. The id and the chain id
 * are set together because they have to agree.
 */
const serverNetwork = (chainId: number, status = ENetworkStatus.LISTED): ServerNetwork => ({
  ...eth,
  id: `evm--${chainId}`,
  chainId: String(chainId),
  name: `Server ${chainId}`,
  status,
})

/**
 * By default only EVM has a vault, which is why Bitcoin is known by id but not offered in the
 * first test.
 */
const build = (sources: Partial<NetworkSources>) =>
  buildNetworkList({
    presetNetworks: getPresetNetworks(),
    serverNetworks: [],
    customNetworks: [],
    networkIdsWithNode: [],
    implsWithVault: new Set(['evm']),
    isLocalStart: false,
    ...sources,
  })

describe('the network list', () => {
  it('knows every network by id, and offers those whose chain it can work with', () => {
    // Chain 1 is also a preset and chain 777 is also the server's, so of the user's three networks
    // only 888 is left to be offered.
    const { networks, networksById } = build({
      serverNetworks: [serverNetwork(777)],
      customNetworks: [customNetwork(1), customNetwork(777), customNetwork(888)],
    })
    expect(networksById.get(btc.id)).toBe(btc)
    expect(networks).not.toContain(btc)
    expect(networks.slice(0, 3)).toEqual([zodoradaz, eth, bsc])
    // Of the same chain, the user's own comes last.
    expect(networks.slice(-2).map(({ name }) => name)).toEqual(['Server 777', 'Mine 888'])
  })

  it('of a local start has what the local server lists and what the user gave a node for', () => {
    const sources = { isLocalStart: true, serverNetworks: [localtest] }
    // Ethereum and the other EVM presets are missing here, since the local server lists only one
    // network and no node was given.
    expect(build(sources).networks).toEqual([zodoradaz, localtest])
    expect(build(sources).networksById.get(eth.id)).toMatchObject({ name: 'Ethereum', isCustomNetwork: true })

    // As any other that the wallet knows, one that a site has added goes with its node.
    expect(build({ ...sources, customNetworks: [customNetwork(1)] }).networks).toEqual([zodoradaz, localtest])
    // With nodes for both, Ethereum appears as the user's own entry for chain 1, while BNB Chain,
    // which has no such entry, appears as the preset marked as custom.
    const { networks } = build({
      ...sources,
      customNetworks: [customNetwork(1)],
      networkIdsWithNode: [eth.id, bsc.id],
    })
    // The user's node answers for them, not the server.
    expect(networks).toEqual([
      zodoradaz,
      customNetwork(1),
      { ...bsc, isCustomNetwork: true, backendIndex: false },
      localtest,
    ])
  })

  it('has what the local server doesn’t know as it is, where a node of the user’s answers for it', () => {
    const sources = { isLocalStart: true, implsWithVault: new Set(['btc']) }
    expect(build(sources).networks).toEqual([zodoradaz])
    // Unlike the EVM preset above, this one isn't marked as a custom network: only backendIndex
    // changes, and the strict list below would show anything more.
    const { networks } = build({ ...sources, networkIdsWithNode: [btc.id] })
    expect(networks).toEqual([zodoradaz, { ...btc, backendIndex: false }])
  })

  it('is filtered before one network of each chain is picked', () => {
    const pick = (filter: object) => filterNetworks({ networks: getPresetNetworks(), filter })
    // Ethereum comes before BNB Chain in the presets. Picking first would choose Ethereum and then
    // exclude it, leaving no EVM network at all.
    const picked = pick({ uniqByImpl: true, excludeTestNetwork: true, excludeNetworkIds: [eth.id] })
    expect(picked.filter(({ impl }) => impl === 'evm')).toEqual([bsc])
    expect(picked.some(({ isTestnet }) => isTestnet)).toBe(false)
    expect(pick({ excludeAllNetworkItem: true })[0]).toBe(btc)
  })
})

it("gives up the user's own networks only for others that take their place", () => {
  const sorted = sortOutServerNetworks({
    serverNetworks: [serverNetwork(1), serverNetwork(5), serverNetwork(6, ENetworkStatus.TRASH)],
    customNetworks: [1, 5, 6, 7].map(customNetwork),
    isLocalStart: false,
  })
  // Chain 1 is a preset: it replaces the user's network but isn't stored again. Chain 5 does both.
  // Chain 6 isn't listed and is no preset, so it replaces nothing, and chain 7 is unknown to the
  // server.
  expect(sorted).toEqual({ keptNetworks: [serverNetwork(5)], replacedIds: ['evm--1', 'evm--5'] })
})

// Each row spoils chain 5, which is accepted unchanged in the test above. In the first two, id and
// chain id agree, so only the rule for plain decimal digits turns them down. In the third, the id
// still says 5 while the chain id says 1.
it.each([
  { id: 'evm--01', chainId: '01' },
  { id: 'evm--0x1', chainId: '0x1' },
  { chainId: '1' },
  { decimals: 20 },
  { id: 'sol--5', impl: 'sol' },
])('takes no network from a server that would sign for another one, or count otherwise: %j', (changes) => {
  const serverNetworks = [{ ...serverNetwork(5), ...changes }]
  const sorted = sortOutServerNetworks({ serverNetworks, customNetworks: [], isLocalStart: false })
  expect(sorted.keptNetworks).toEqual([])
})
