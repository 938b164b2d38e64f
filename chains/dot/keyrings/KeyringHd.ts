/*
 * Signs for accounts of a phrase: the network's metadata is fetched and put into the transaction
 * first, since the payload can't be written without it.
 */
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringHdBase } from '../../base/keyrings/KeyringHdBase'
import type { SignTransactionParams } from '../../base/types'
import { scope } from '../core/scope'
import { addMetadata } from './addMetadata'

export class KeyringHd extends KeyringHdBase {
  override readonly coreApi = scope.hd

  override async signTransaction(params: SignTransactionParams): Promise<SignedTx> {
    return this.baseSignTransaction({ ...params, unsignedTx: await addMetadata(this, params) })
  }
}
