import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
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
  const takenIds = new Set(all.map(({ networkId }) => networkId))
  return {
    // The only node of a network that the user added is part of that network.
    customRpcs: all.filter(({ isCustomNetwork, network }) => !(isCustomNetwork && network.isCustomNetwork)),
    openNetworks: networks.filter(({ id }) => !takenIds.has(id)),
  }
}
