import { ENetworkStatus } from '@shared/enums/networkStatus'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { getPresetNetworks } from './presetNetworks'

let listedNetworks: Record<string, ServerNetwork> | undefined

/** Preset networks by id, without those that were taken from the lists. */
export function getListedNetworkMap(): Record<string, ServerNetwork> {
  listedNetworks ??= Object.fromEntries(
    getPresetNetworks()
      .filter(({ status }) => status === ENetworkStatus.LISTED)
      .map((network) => [network.id, network]),
  )
  return listedNetworks
}
