/*
 * Ties HD wallets to the software keyring: sets the kind by which `isKeyringHd` answers true, and
 * passes account preparation on to the inherited `basePrepareAccountsHd`.
 */
import type { PreparedAccount, PrepareHdAccountsParams } from '../types'
import type { VaultBase } from '../VaultBase'
import { EVaultKeyringTypes } from './EVaultKeyringTypes'
import { KeyringSoftwareBase } from './KeyringSoftwareBase'

/** Most chains add their key code only. */
export abstract class KeyringHdBase<Vault extends VaultBase = VaultBase> extends KeyringSoftwareBase<Vault> {
  override readonly keyringType = EVaultKeyringTypes.hd

  override prepareAccounts(params: PrepareHdAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsHd(params)
  }
}
