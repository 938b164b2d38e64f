/*
 * Ties phrase-based accounts to the chain's core scope and prepares them by the shared way for
 * UTXO chains.
 */
import { KeyringHdBase } from '../../base/keyrings/KeyringHdBase'
import type { PreparedAccount, PrepareHdAccountsParams } from '../../base/types'
import { scope } from '../core/scope'

export class KeyringHd extends KeyringHdBase {
  override readonly coreApi = scope.hd

  override prepareAccounts(params: PrepareHdAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsHdUtxo(params)
  }
}
