/*
 * Prepares accounts from an address or extended public key and hands them to addPreparedAccounts.
 * It goes the same way as the import of a key, but without a password prompt of its own and
 * without a credential to store.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { WALLET_TYPE_WATCHING } from '@shared/constants/walletTypes'
import { addPreparedAccounts } from './addPreparedAccounts'
import type { ImportOptions, ImportResult } from './addPreparedAccounts'
import { prepareImport } from './prepareImport'

const walletId = WALLET_TYPE_WATCHING

export async function addWatchingAccount({
  backgroundApi,
  input,
  isUrlAccount,
  ...options
}: ImportOptions & {
  backgroundApi: BackgroundApi
  /** An address or an extended public key. */
  input: string
  /** The one account of an address that was opened from a link. */
  isUrlAccount?: boolean
}): Promise<ImportResult> {
  const { networkId, name = '' } = options
  const { vault, deriveInfo } = await prepareImport({ ...options, backgroundApi, walletId })
  // Spaces around the input are removed only at this point; prepareImport doesn't get the input at
  // all.
  const accounts = await vault.keyring.prepareAccounts({
    address: input.trim(),
    name,
    networks: [networkId],
    createAtNetwork: networkId,
    deriveInfo,
    isUrlAccount,
  })
  // Without `importedCredential` no key is written and the backup doesn't expire.
  return addPreparedAccounts({ ...options, backgroundApi, walletId, accounts })
}
