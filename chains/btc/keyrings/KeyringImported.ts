/*
 * Passes account creation, transaction signing and message signing for imported accounts on to
 * inherited methods, with scope.imported as the key code.
 */
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringImportedBase } from '../../base/keyrings/KeyringImportedBase'
import type {
  PreparedAccount,
  PrepareImportedAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { scope } from '../core/scope'
import type { BtcCoreChainApi } from '../core/types'

export class KeyringImported extends KeyringImportedBase {
  /**
   * KeyringHd takes scope.hd here. The signing methods of both have the same bodies, so this field
   * is what sets their key code apart.
   */
  override readonly coreApi: BtcCoreChainApi = scope.imported

  override prepareAccounts(params: PrepareImportedAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsImportedUtxo(params)
  }

  override signTransaction(params: SignTransactionParams): Promise<SignedTx> {
    return this.baseSignTransactionBtc(params)
  }

  override signMessage(params: SignMessageParams): Promise<string[]> {
    return this.baseSignMessageBtc(params)
  }
}
