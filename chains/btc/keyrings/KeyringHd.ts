/*
 * Passes account creation, transaction signing and message signing for HD accounts on to inherited
 * methods, with scope.hd as the key code.
 */
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHdBase } from '../../base/keyrings/KeyringHdBase'
import type {
  PreparedAccount,
  PrepareHdAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { scope } from '../core/scope'
import type { BtcCoreChainApi } from '../core/types'

export class KeyringHd extends KeyringHdBase {
  override readonly coreApi: BtcCoreChainApi = scope.hd

  override prepareAccounts(params: PrepareHdAccountsParams): Promise<PreparedAccount[]> {
    const { networkId } = this
    // Logged before the base method is called, so that a time measured from here covers the whole
    // preparation.
    defaultLogger.account.accountCreatePerf.prepareAccountsStartBtc({ networkId, indexes: params.indexes })
    return this.basePrepareAccountsHdUtxo(params)
  }

  override signTransaction(params: SignTransactionParams): Promise<SignedTx> {
    // The inherited method is shared with KeyringImported; the two keyrings differ here in their
    // coreApi.
    return this.baseSignTransactionBtc(params)
  }

  override signMessage(params: SignMessageParams): Promise<string[]> {
    return this.baseSignMessageBtc(params)
  }
}
