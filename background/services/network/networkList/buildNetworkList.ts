import { ENetworkStatus } from '@shared/enums/networkStatus'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type NetworkSources = {
  presetNetworks: ServerNetwork[]
  serverNetworks: ServerNetwork[]
  customNetworks: ServerNetwork[]
  /** Where a node of the user's is turned on. */
  networkIdsWithNode: string[]
  implsWithVault: ReadonlySet<string>
  /** The server at hand is a local one, which knows few networks and lists them all. */
  isLocalStart: boolean
}

export type NetworkList = {
  /** What the wallet offers, in the order in which lists show it. */
  networks: ServerNetwork[]
  /** Those and the ones that no list shows. */
  networksById: ReadonlyMap<string, ServerNetwork>
}

/**
 * A preset or server network wins over the user's own of the same chain. Where the server doesn't know a preset, the
 * user's own wins.
 */
export function buildNetworkList(sources: NetworkSources): NetworkList {
  const { presetNetworks, serverNetworks, customNetworks, implsWithVault, isLocalStart } = sources
  const customById = new Map(customNetworks.map((network) => [network.id, network]))
  const servedIds = new Set(serverNetworks.map(({ id }) => id))
  const presetIds = new Set(presetNetworks.map(({ id }) => id))
  const idsWithNode = new Set(sources.networkIdsWithNode)
  const isServed = ({ id }: ServerNetwork) => !isLocalStart || servedIds.has(id)

  const knowPreset = (preset: ServerNetwork): ServerNetwork => {
    if (isServed(preset) || preset.isAllNetworks) return preset
    // Only a node of the user's can answer for it, on EVM as for a network that the user added.
    const isCustomNetwork = preset.impl === IMPL_EVM || undefined
    return customById.get(preset.id) ?? { ...preset, isCustomNetwork, backendIndex: false }
  }
  const networksById = new Map<string, ServerNetwork>()
  for (const network of [...presetNetworks.map(knowPreset), ...serverNetworks, ...customNetworks]) {
    if (!networksById.has(network.id)) networksById.set(network.id, network)
  }

  const isOffered = (network: ServerNetwork) =>
    network.isAllNetworks ||
    (implsWithVault.has(network.impl) &&
      network.status === ENetworkStatus.LISTED &&
      (isServed(network) || idsWithNode.has(network.id) || !presetIds.has(network.id)))
  return { networks: [...networksById.values()].filter(isOffered), networksById }
}
