/*
 * Gathers what buildNetworkList needs and has it merge the list. Stored server networks, the
 * user's own networks and the custom nodes are read side by side; presets and vault loaders come
 * from the code. A failed read of the user's networks or nodes rejects the whole load, while a
 * failed first fetch from a local server counts as an empty list.
 */
import { vaultLoaders } from '@chains/registry'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { BackgroundApi } from '../../../api/BackgroundApi'
import { buildNetworkList } from './buildNetworkList'
import type { NetworkList } from './buildNetworkList'

/** A local server decides which preset networks there are, so that its first answer is waited for. */
async function getServerNetworks({
  serviceCustomRpc,
  serviceNetwork,
}: BackgroundApi): Promise<ServerNetwork[]> {
  const stored = await serviceCustomRpc.getServerNetworks()
  // With a server that isn't local, an empty store is returned as it is, without a request.
  if (!serviceCustomRpc.isLocalStart || stored.length > 0) return stored
  return serviceCustomRpc.fetchNetworkFromServer().catch(() => {
    // Not to be kept: the next call asks again.
    serviceNetwork.clearAllNetworksCache()
    return []
  })
}

export async function loadNetworkList(backgroundApi: BackgroundApi): Promise<NetworkList> {
  const { customNetwork, customRpc } = backgroundApi.simpleDb
  const [serverNetworks, customNetworks, customRpcs] = await Promise.all([
    getServerNetworks(backgroundApi),
    customNetwork.getAllCustomNetworks(),
    customRpc.getAllCustomRpc(),
  ])
  return buildNetworkList({
    presetNetworks: getPresetNetworks(),
    serverNetworks,
    customNetworks,
    networkIdsWithNode: customRpcs.filter(({ enabled }) => enabled).map(({ networkId }) => networkId),
    implsWithVault: new Set(vaultLoaders.keys()),
    isLocalStart: backgroundApi.serviceCustomRpc.isLocalStart,
  })
}
