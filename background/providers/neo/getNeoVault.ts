/*
 * Gets an account's vault and narrows it to NEO's Vault class; an account of another chain ends in
 * a KelvraLocalError.
 */
import { Vault } from '@chains/neo/Vault'
import { vaultFactory } from '@chains/vaultFactory'
import { KelvraLocalError } from '@shared/errors'

/** With what only this chain's vault can do. */
export async function getNeoVault(account: { accountId: string; networkId: string }): Promise<Vault> {
  const vault = await vaultFactory.getVault(account)
  if (vault instanceof Vault) return vault
  throw new KelvraLocalError('Not an account of NEO')
}
