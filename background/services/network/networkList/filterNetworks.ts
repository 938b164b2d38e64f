/*
 * Narrows a list of networks by optional rules, keeping their order and leaving the input array as
 * it is.
 */
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type NetworkFilter = {
  excludeAllNetworkItem?: boolean
  excludeTestNetwork?: boolean
  excludeNetworkIds?: string[]
  /** The first network of each implementation, after the other rules. */
  uniqByImpl?: boolean
}

export function filterNetworks({
  networks,
  filter,
}: {
  networks: ServerNetwork[]
  filter: NetworkFilter
}): ServerNetwork[] {
  const { excludeAllNetworkItem, excludeTestNetwork, excludeNetworkIds = [], uniqByImpl } = filter
  const left = networks.filter(
    ({ id, isAllNetworks, isTestnet }) =>
      !(excludeAllNetworkItem && isAllNetworks) &&
      !(excludeTestNetwork && isTestnet) &&
      !excludeNetworkIds.includes(id),
  )
  if (!uniqByImpl) return left
  // Reversed, so that the first network of an implementation is written last and wins: for A1, A2,
  // B1 the map holds A1 and B1.
  const firstIds = new Map(left.toReversed().map(({ impl, id }) => [impl, id]))
  return left.filter(({ impl, id }) => firstIds.get(impl) === id)
}
