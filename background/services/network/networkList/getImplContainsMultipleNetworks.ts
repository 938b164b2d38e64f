/*
 * Groups the preset networks that have a vault loader by implementation, in preset order.
 */
import { vaultLoaders } from '@chains/registry'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** Chains that have more than one preset network, with those networks. */
export function getImplContainsMultipleNetworks(): Record<string, ServerNetwork[]> {
  const groups: Record<string, ServerNetwork[]> = {}
  for (const network of getPresetNetworks()) {
    if (vaultLoaders.has(network.impl)) (groups[network.impl] ??= []).push(network)
  }
  // Filtered after grouping, since a group's size is known once the loop has seen every preset.
  return Object.fromEntries(Object.entries(groups).filter(([, networks]) => networks.length > 1))
}
