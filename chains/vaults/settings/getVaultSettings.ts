/*
 * Looks up settings in two steps, from the network id to its implementation and from there to the
 * record, and rejects with a local error when the map holds none.
 */
import { KelvraLocalError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { vaultSettingsByImpl } from './vaultSettingsByImpl'

/** All networks of one implementation share its settings. */
export async function getVaultSettings({ networkId }: { networkId: string }): Promise<VaultSettings> {
  const settings = vaultSettingsByImpl.get(networkHelpers.getNetworkImpl({ networkId }))
  if (!settings) throw new KelvraLocalError(`No vault settings for network ${networkId}`)
  return settings
}
