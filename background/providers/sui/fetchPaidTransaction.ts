/*
 * Waits, through the vault of the account that has paid, until the node can tell about the
 * transaction. `options` says which parts of it are wanted.
 */
import type { SuiTransactionBlockResponse, SuiTransactionBlockResponseOptions } from '@mysten/sui/jsonRpc'
import { Vault } from '@chains/sui/Vault'
import { vaultFactory } from '@chains/vaultFactory'
import { KelvraInternalError } from '@shared/errors'

/** A transaction as the node tells it, once it is carried out. */
export async function fetchPaidTransaction({
  txid,
  options,
  ...account
}: {
  accountId: string
  networkId: string
  txid: string
  options?: SuiTransactionBlockResponseOptions
}): Promise<SuiTransactionBlockResponse> {
  const vault = await vaultFactory.getVault(account)
  // Other chains' vaults come from the same factory; past this check the compiler knows the Sui
  // one, with its waiting method.
  if (!(vault instanceof Vault)) throw new KelvraInternalError('Not an account of this chain')
  return vault.waitPendingTransaction(txid, options)
}
