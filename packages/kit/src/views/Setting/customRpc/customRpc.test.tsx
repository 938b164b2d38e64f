import { expect, it } from 'vitest'
import { buildCustomNetwork } from '@background/services/network/customNetworks/buildCustomNetwork'
import { startOwnBackground } from '@kit/testing/startOwnBackground'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { deleteCustomRpc, switchCustomRpc } from './changeCustomRpc'
import { loadCustomRpcs } from './loadCustomRpcs'

it('shows the node of Ethereum where a site has added it, and lets go of both together', async () => {
  const { serviceCustomRpc, serviceNetwork, simpleDb } = startOwnBackground()
  serviceCustomRpc.isLocalStart = true
  const servers = { networks: [presetNetworksMap.localtest], lastFetchTime: Date.now() }
  await simpleDb.serverNetwork.setRawData(servers)
  const add = (chainId: number) => {
    const input = { chainId, networkName: `Chain ${chainId}`, symbol: 'ETH', blockExplorerUrl: '' }
    const networkInfo = buildCustomNetwork({ ...input, isEIP1559FeeEnabled: true })
    return serviceCustomRpc.upsertCustomNetworkInfo({ networkInfo, rpcUrl: 'http://127.0.0.1:1' })
  }
  await add(1)
  await add(900)
  const list = async () => (await loadCustomRpcs()).customRpcs
  const { id: networkId } = presetNetworksMap.eth
  const isOffered = () => serviceNetwork.containsNetwork({ networkId })
  expect(await list()).toMatchObject([{ networkId }])

  await switchCustomRpc({ networkId, enabled: false })
  expect(await isOffered()).toBe(false)
  await switchCustomRpc({ networkId, enabled: true })
  expect(await isOffered()).toBe(true)
  const [{ network: _, ...customRpc }] = await list()
  await deleteCustomRpc(customRpc)
  expect(await list()).toEqual([])
  expect(await serviceCustomRpc.getAllCustomNetworks()).toMatchObject([{ id: 'evm--900' }])
})
