/*
 * Refuses to sign: both methods throw at once instead of giving a promise that rejects.
 */
import { NotImplemented } from '@shared/errors'
import { KeyringExternalBase } from '../../base/keyrings/KeyringExternalBase'

export class KeyringExternal extends KeyringExternalBase {
  override signMessage(): never {
    throw new NotImplemented()
  }

  override signTransaction(): never {
    throw new NotImplemented()
  }
}
