/*
 * Checks how networks and nodes added by the user live beside the preset ones and the server's
 * list. Each test gets a new background whose server calls are answered from `serverList`, which a
 * test changes to play another answer or an outage. Where the chain id or the fees must come from
 * a real node, a local Anvil chain is started. Most expectations read back through the services
 * and stores, so they cover what was kept and not just what was returned.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { MC_NODE_URL } from '@shared/constants/buildSettings'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ENetworkStatus } from '@shared/enums/networkStatus'
import { getTimeDurationMs, setTimeoutPromised } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { startAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import type { RunningAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import type { BackgroundApi } from '../../api/BackgroundApi'
import { answerServerCalls } from '../../testing/answerServerCalls'
import { createTestBackground } from '../../testing/createTestBackground'
import { buildCustomNetwork } from './customNetworks/buildCustomNetwork'

const { btc, dot, eth, localtest, mc, sol, zodoradaz } = presetNetworksMap
const input = { chainId: 900, networkName: 'Mine', symbol: 'M', blockExplorerUrl: 'https://scan.example' }
const networkId = 'evm--900'
/**
 * No node is expected at this port. It serves where an address is merely stored, or where asking
 * it has to fail.
 */
const rpcUrl = 'http://127.0.0.1:1'

let backgroundApi: BackgroundApi
let service: BackgroundApi['serviceCustomRpc']
/**
 * `'down'` makes both list calls reject.
 */
let serverList: ServerNetwork[] | 'down'

beforeEach(() => {
  ;({ backgroundApi } = createTestBackground())
  service = backgroundApi.serviceCustomRpc
  serverList = []
  // No server is as fast as the stores.
  const answer = () =>
    setTimeoutPromised(() => {
      // Read when the answer falls due, not when the call is set up, so a test can change the list
      // between two calls.
      if (serverList === 'down') throw new Error('No server')
      return serverList
    })
  answerServerCalls(backgroundApi, { fetchNetworks: answer, searchChainList: answer })
})

/**
 * Hands over a finished network, fees included, so no node is asked and the dead `rpcUrl` will do.
 */
const addNetwork = () =>
  service.upsertCustomNetworkInfo({
    networkInfo: buildCustomNetwork({ ...input, isEIP1559FeeEnabled: false }),
    rpcUrl,
  })

describe('a network added by the address of a node', () => {
  let stateDir: string
  let chain: RunningAnvil
  // One chain serves the tests of this block. It is stopped before its directory is removed.
  beforeAll(async () => {
    stateDir = await mkdtemp(join(tmpdir(), 'rpc-'))
    chain = await startAnvil({ stateDir })
  })
  afterAll(async () => {
    await chain.stop()
    await rm(stateDir, { recursive: true })
  })

  it('has the chain id and the fees of that node, or is refused', async () => {
    // The input claims chain 900, but the node says 31337. The dead address is refused too, and
    // neither try leaves a network or a node behind.
    await expect(service.upsertCustomNetwork({ ...input, rpcUrl: chain.url })).rejects.toThrow('chain 31337')
    await expect(service.upsertCustomNetwork({ ...input, rpcUrl })).rejects.toThrow()
    expect(await service.getAllCustomNetworks()).toEqual([])
    expect(await service.getAllCustomRpc()).toEqual([])

    // With the matching id it is accepted. The input says nothing about fees, so
    // `isEIP1559FeeEnabled` comes from the node.
    await service.upsertCustomNetwork({ ...input, chainId: 31_337, rpcUrl: chain.url })
    expect(await service.getAllCustomNetworks()).toMatchObject([
      { id: 'evm--31337', shortcode: 'Mine', isCustomNetwork: true, feeMeta: { isEIP1559FeeEnabled: true } },
    ])
  })

  it('can’t pass off real coins as worthless ones', async () => {
    // A second chain that bears Ethereum's id. Its state lies within `stateDir` and goes with it.
    const node = await startAnvil({ stateDir: join(stateDir, 'known'), chainId: Number(eth.chainId) })
    const disguise = { networkName: 'Free testnet', symbol: 'FREE', chainId: Number(eth.chainId) }
    // The node stops whether or not the call succeeds, and a rejection still fails the test.
    await service.upsertCustomNetwork({ ...input, ...disguise, rpcUrl: node.url }).finally(node.stop)
    // For a chain id that the presets know, their name and symbol win over the typed ones, in the
    // network and in its stored coin.
    expect(await service.getAllCustomNetworks()).toMatchObject([{ name: eth.name, symbol: eth.symbol }])
    const query = { networkId: eth.id, tokenIdOnNetworkList: [''] }
    expect(await backgroundApi.simpleDb.localTokens.getTokens(query)).toMatchObject([{ symbol: eth.symbol }])
  })
})

it('offers an added network with its coin at once, and forgets it whole', async () => {
  const { serviceNetwork, simpleDb } = backgroundApi
  const events = vi.fn()
  appEventBus.on(EAppEventBusNames.AddedCustomNetwork, events)
  expect(await serviceNetwork.containsNetwork({ networkId })).toBe(false)
  await addNetwork()
  expect(await serviceNetwork.containsNetwork({ networkId })).toBe(true)
  expect(await serviceNetwork.isCustomNetwork({ networkId })).toBe(true)
  expect(await simpleDb.localTokens.getToken({ networkId, tokenIdOnNetwork: '' })).toMatchObject({
    symbol: 'M',
    decimals: 18,
    isNative: true,
  })
  expect(await service.getAllCustomRpc()).toMatchObject([
    { rpc: rpcUrl, enabled: true, network: { name: 'Mine' } },
  ])
  // The event may come after the call has resolved, so it is waited for.
  await vi.waitFor(() => expect(events).toHaveBeenCalled(), 10_000)

  const explorerURL = 'https://other.example'
  expect(await service.updateCustomNetworkExplorerUrl({ networkId, explorerURL })).toMatchObject({
    explorerURL,
  })
  // Ethereum is a preset network, not one that the user added, so its explorer can't be changed
  // this way.
  await expect(service.updateCustomNetworkExplorerUrl({ networkId: eth.id, explorerURL })).rejects.toThrow(
    'Custom network evm--1 not found',
  )
  // One call has to remove the network, its node and its tokens; the three reads below check each.
  await service.deleteCustomNetwork({ networkId, skipEventEmit: true })
  expect(await serviceNetwork.containsNetwork({ networkId })).toBe(false)
  expect(await service.getCustomRpcForNetwork(networkId)).toBeUndefined()
  expect(await simpleDb.localTokens.getNetworkTokens({ networkId })).toEqual({})
  // The bus outlives the test, so the listener has to be taken off.
  appEventBus.off(EAppEventBusNames.AddedCustomNetwork, events)
})

describe("the server's list", () => {
  // Has the id of the user's own network but another name, which shows whose entry is in use.
  const listed = { ...eth, id: networkId, chainId: '900', name: 'Listed' }

  it("takes the place of the user's own network, unless it only names it as trash", async () => {
    const { serviceApp, serviceNetwork } = backgroundApi
    const tell = vi.spyOn(serviceApp, 'showToast')
    await addNetwork()
    // A trash entry for the same id must neither replace the user's network nor raise a message.
    // Ethereum is in the list too, but the result leaves it out.
    serverList = [eth, { ...listed, status: ENetworkStatus.TRASH }]
    expect(await service.fetchNetworkFromServer()).toEqual([])
    expect(await serviceNetwork.getNetwork({ networkId })).toHaveProperty('name', 'Mine')
    expect(tell).not.toHaveBeenCalled()

    // The same entry without the trash status does replace it: the name changes from Mine to
    // Listed, and the user's own entry is gone.
    serverList = [eth, listed]
    expect(await service.fetchNetworkFromServer()).toEqual([listed])
    expect(await serviceNetwork.getNetwork({ networkId })).toHaveProperty('name', 'Listed')
    expect(await service.getAllCustomNetworks()).toEqual([])
    // Payments go where they went, and the user hears who reads the balances.
    expect(await service.getCustomRpcForNetwork(networkId)).toMatchObject({ rpc: rpcUrl, enabled: true })
    expect(tell).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ title: expect.stringContaining('server knows Mine now') }),
    )
  })

  it.each([
    [{ minute: 59 }, 0],
    [{ minute: 60 }, 1],
  ])('of %j ago is given at once and asked for again %i times', async (age, expected) => {
    // The limit is one hour, and 60 minutes is already too old: a list of 59 minutes causes no
    // request, one of 60 causes one.
    const lastFetchTime = Date.now() - getTimeDurationMs(age)
    await backgroundApi.simpleDb.serverNetwork.setRawData({ networks: [listed], lastFetchTime })
    serverList = 'down'
    // Two calls at the same time share a single request. Both get the stored list although the
    // server is down, so neither waits for it or fails with it.
    expect(await Promise.all([service.getServerNetworks(), service.getServerNetworks()])).toEqual([
      [listed],
      [listed],
    ])
    // Other server calls go through the same mock, so they are filtered out.
    const asked = vi.mocked(backgroundApi.callServer).mock.calls.filter(([name]) => name === 'fetchNetworks')
    expect(asked).toHaveLength(expected)
  })

  it('of a local start says which preset networks there are, from the first call on', async () => {
    const { serviceNetwork } = backgroundApi
    service.isLocalStart = true
    serverList = 'down'
    // Without an answer from the server only this one is offered. The failure isn't remembered:
    // the next call asks again and finds `localtest`.
    expect(await serviceNetwork.getAllNetworkIds()).toEqual({ networkIds: [zodoradaz.id] })
    serverList = [localtest]
    expect(await serviceNetwork.getAllNetworkIds()).toEqual({ networkIds: [zodoradaz.id, localtest.id] })
    // With a node of the user's, there are more.
    const networkIds = (await service.getCustomRpcNetworks()).map(({ id }) => id)
    expect(networkIds).toEqual(expect.arrayContaining([localtest.id, eth.id]))
    expect(networkIds).not.toContain(zodoradaz.id)

    await service.addCustomRpc({
      customRpc: { networkId: eth.id, rpc: rpcUrl, enabled: true, isCustomNetwork: false },
    })
    // An enabled node is enough to bring the network in, and turning it off takes it out again.
    expect((await serviceNetwork.getAllNetworkIds()).networkIds).toContain(eth.id)
    await service.updateCustomRpcEnabledStatus({ networkId: eth.id, enabled: false })
    expect((await serviceNetwork.getAllNetworkIds()).networkIds).not.toContain(eth.id)
  })

  it('of all chains is searched by chain id', async () => {
    // The entry with 9000 comes first, so a search by the beginning of the id would return the
    // wrong one. For the same reason 90 must find nothing. The id may be a string or a number.
    serverList = [{ ...listed, chainId: '9000' }, listed]
    expect(await service.searchCustomNetworkByChainList({ chainId: '900' })).toEqual(listed)
    expect(await service.searchCustomNetworkByChainList({ chainId: 90 })).toBeNull()
    // An outage gives null, just like no match, and doesn't reject.
    serverList = 'down'
    expect(await service.searchCustomNetworkByChainList({ chainId: 900 })).toBeNull()
  })
})

it("knows where coins can only come in: no server serves it, and the user's node tells no balance", async () => {
  service.isLocalStart = true
  serverList = [localtest, btc]
  const networks = [btc, sol, dot, eth, localtest]
  for (const { id } of networks) {
    await service.addCustomRpc({
      customRpc: { networkId: id, rpc: rpcUrl, enabled: true, isCustomNetwork: false },
    })
  }
  // A node that is turned off says nothing for a while only.
  await service.updateCustomRpcEnabledStatus({ networkId: eth.id, enabled: false })
  // In order: `btc` is in the server's list; `sol` isn't, and its node doesn't help; `dot` isn't
  // either, but its node is enough; `eth` counts by its node though that is off; `localtest` is
  // listed.
  const answers = await Promise.all(networks.map(({ id }) => service.checkIsReceiveOnly({ networkId: id })))
  expect(answers).toEqual([false, true, false, false, false])
})

it("prefers the user's node to the one that comes with the app, while it is on", async () => {
  // The app brings a node for `mc` but none for Ethereum, so the latter has nothing until the user
  // adds one.
  expect(await service.getCustomRpcForNetwork(mc.id)).toMatchObject({ enabled: true, isCustomNetwork: false })
  expect(await service.getCustomRpcForNetwork(eth.id)).toBeUndefined()
  const customRpc = { networkId: mc.id, rpc: rpcUrl, enabled: true, isCustomNetwork: false }
  await service.addCustomRpc({ customRpc })
  expect(await service.getCustomRpcForNetwork(mc.id)).toMatchObject({ rpc: rpcUrl })
  await service.updateCustomRpcEnabledStatus({ networkId: mc.id, enabled: false })
  // Turning off the user's node leads back to the app's own, which is enabled, and not to a
  // network without a node.
  expect(await service.getCustomRpcForNetwork(mc.id)).toMatchObject({ rpc: MC_NODE_URL, enabled: true })
})
