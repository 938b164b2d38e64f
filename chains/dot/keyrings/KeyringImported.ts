/*
 * Signs for accounts with an imported key. As the payload is written by the network's metadata,
 * that is added to the transaction before the base class gets it.
 */
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringImportedBase } from '../../base/keyrings/KeyringImportedBase'
import type { SignTransactionParams } from '../../base/types'
import { scope } from '../core/scope'
import { addMetadata } from './addMetadata'

export class KeyringImported extends KeyringImportedBase {
  override readonly coreApi = scope.imported

  override async signTransaction(params: SignTransactionParams): Promise<SignedTx> {
    return this.baseSignTransaction({ ...params, unsignedTx: await addMetadata(this, params) })
  }
}
