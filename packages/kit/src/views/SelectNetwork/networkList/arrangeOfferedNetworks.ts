/*
 * Splits all networks into those that can be chosen and those that are disabled.
 */
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** What the opener offers, in its order, and what it only shows. */
export function arrangeOfferedNetworks({
  all,
  networkIds,
  disableNetworkIds = [],
}: {
  all: ServerNetwork[]
  networkIds?: string[]
  disableNetworkIds?: string[]
}): { networks: ServerNetwork[]; unavailable: ServerNetwork[] } {
  const disabledIds = new Set(disableNetworkIds)
  const isAvailable = ({ id }: ServerNetwork) => !disabledIds.has(id)
  const byId = new Map(all.map((network) => [network.id, network]))
  // An empty list of ids counts as none given and offers everything; unknown ids are dropped.
  const offered = networkIds?.length ? networkIds.flatMap((id) => byId.get(id) ?? []) : all
  // Disabled networks are taken from all, so they show even if networkIds doesn't name them.
  return {
    networks: offered.filter(isAvailable),
    unavailable: all.filter((network) => !isAvailable(network)),
  }
}
