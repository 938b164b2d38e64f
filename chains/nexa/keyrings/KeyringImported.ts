/*
 * Ties accounts with imported keys to the chain's core scope and prepares them by the shared way
 * for UTXO chains.
 */
import { KeyringImportedBase } from '../../base/keyrings/KeyringImportedBase'
import type { PreparedAccount, PrepareImportedAccountsParams } from '../../base/types'
import { scope } from '../core/scope'

export class KeyringImported extends KeyringImportedBase {
  override readonly coreApi = scope.imported

  override prepareAccounts(params: PrepareImportedAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsImportedUtxo(params)
  }
}
