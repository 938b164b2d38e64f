/*
 * Answers both kinds of signing with NotImplemented. As the methods are async, callers get a
 * rejected promise, not an exception at the call.
 */
import { NotImplemented } from '@shared/errors'
import type { SignedTx } from '@shared/types/signedTx'
import { KeyringExternalBase } from '../../base/keyrings/KeyringExternalBase'

/** No outside wallet signs for Solana. */
export class KeyringExternal extends KeyringExternalBase {
  override async signMessage(): Promise<string[]> {
    throw new NotImplemented()
  }

  override async signTransaction(): Promise<SignedTx> {
    throw new NotImplemented()
  }
}
