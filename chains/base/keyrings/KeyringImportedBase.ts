/*
 * Ties imported keys to the software keyring: sets the kind by which `isKeyringImported` answers
 * true, and passes account preparation on to the inherited `basePrepareAccountsImported`.
 */
import type { PreparedAccount, PrepareImportedAccountsParams } from '../types'
import type { VaultBase } from '../VaultBase'
import { EVaultKeyringTypes } from './EVaultKeyringTypes'
import { KeyringSoftwareBase } from './KeyringSoftwareBase'

/** Most chains add their key code only. */
export abstract class KeyringImportedBase<
  Vault extends VaultBase = VaultBase,
> extends KeyringSoftwareBase<Vault> {
  override readonly keyringType = EVaultKeyringTypes.imported

  override prepareAccounts(params: PrepareImportedAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsImported(params)
  }
}
