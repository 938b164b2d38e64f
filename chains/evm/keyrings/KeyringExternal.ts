/*
 * Passes both kinds of EVM signing on to the base class's external wallet calls; for a transaction
 * that is a send call, whose result is returned as the signed transaction.
 */
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringExternalBase } from '../../base/keyrings/KeyringExternalBase'
import type { SignMessageParams, SignTransactionParams } from '../../base/types'

export class KeyringExternal extends KeyringExternalBase {
  override signMessage(params: SignMessageParams): Promise<string[]> {
    return this.baseSignMessageByExternalWallet(params)
  }

  override signTransaction(params: SignTransactionParams): Promise<SignedTx> {
    return this.baseSendTransactionByExternalWallet(params)
  }
}
