import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DetectedNetworkGroup } from './detectNetworks'

const { eth, cosmoshub, assethubPolkadot } = presetNetworksMap
const mainNetworkIds = new Set([eth.id, cosmoshub.id, assethubPolkadot.id])

/** The first network of a group is the one that an imported account is shown on. */
export function putMainNetworksFirst({ networks, ...group }: DetectedNetworkGroup): DetectedNetworkGroup {
  const isMain = ({ networkId }: { networkId: string }) => mainNetworkIds.has(networkId)
  return { ...group, networks: networks.toSorted((a, b) => Number(isMain(b)) - Number(isMain(a))) }
}
