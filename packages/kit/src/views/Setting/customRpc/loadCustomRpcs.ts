import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'

const { serviceCustomRpc } = backgroundApiProxy

export type ListedCustomRpc = Awaited<ReturnType<typeof serviceCustomRpc.getAllCustomRpc>>[number]

/** The user's own nodes, and the networks that could still get one. */
export async function loadCustomRpcs(): Promise<{
  customRpcs: ListedCustomRpc[]
  openNetworks: ServerNetwork[]
}> {
  const [all, networks] = await Promise.all([
    serviceCustomRpc.getAllCustomRpc(),
    serviceCustomRpc.getCustomRpcNetworks(),
  ])
  const knownIds = new Set(getPresetNetworks().map(({ id }) => id))
  const takenIds = new Set(all.map(({ networkId }) => networkId))
  return {
    // Of a network that the wallet doesn't know, the node is a part. Ethereum may have been added like one, by a site.
    customRpcs: all.filter(({ networkId, network }) => !network.isCustomNetwork || knownIds.has(networkId)),
    openNetworks: networks.filter(({ id }) => !takenIds.has(id)),
  }
}
