/*
 * Has the network's vault turn a key into hex, then leaves the password, the encryption and the
 * storing to addImportedAccountWithCredential. The vault is made for the imported wallet as a
 * whole, since there is no account yet.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ensureSensitiveTextEncoded } from '@secret/index'
import { vaultFactory } from '@chains/vaultFactory'
import { WALLET_TYPE_IMPORTED } from '@shared/constants/walletTypes'
import { addImportedAccountWithCredential } from './addImportedAccountWithCredential'
import type { ImportOptions, ImportResult } from './addPreparedAccounts'

/** Of a key in any form that the chain reads. */
export async function addImportedAccount({
  backgroundApi,
  input,
  ...options
}: Pick<ImportOptions, 'networkId' | 'deriveType' | 'name' | 'shouldCheckDuplicateName'> & {
  backgroundApi: BackgroundApi
  /** Encoded. */
  input: string
}): Promise<ImportResult> {
  // A key in plain text is refused here, before the vault gets it.
  ensureSensitiveTextEncoded(input)
  const { networkId } = options
  const vault = await vaultFactory.getWalletOnlyVault({ networkId, walletId: WALLET_TYPE_IMPORTED })
  // The result isn't checked here; it may be empty, and the next function judges it.
  const { privateKey: credential } = await vault.getPrivateKeyFromImported({ input })
  return addImportedAccountWithCredential({ ...options, backgroundApi, credential })
}
