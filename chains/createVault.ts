import { NotImplemented } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { VaultOptions } from './base/types'
import type { VaultBase } from './base/VaultBase'
import { vaultLoaders } from './registry'

/** A kind of wallet that the chain doesn't offer fails here, before anything is asked of the user. */
export async function createVault(options: VaultOptions): Promise<VaultBase> {
  const { networkId, isChainOnly } = options
  const load = vaultLoaders.get(networkHelpers.getNetworkImpl({ networkId }))
  if (!load) throw new NotImplemented(`No vault for the network ${networkId}`)
  const { Vault } = await load()
  const vault = new Vault(options)
  if (!isChainOnly) vault.addKeyring()
  return vault
}
