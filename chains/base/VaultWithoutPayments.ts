/*
 * Fills in the payment methods of `VaultBase` for vaults that can't pay, so that a subclass
 * needn't write them: what is asynchronous rejects with `NotImplemented`.
 */
import { NotImplemented } from '@shared/errors'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type {
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  KnownPayment,
  TxClaims,
  TxObstacle,
  TxRefusal,
  UpdateUnsignedTxParams,
} from './types'
import { VaultBase } from './VaultBase'

/** For what has accounts, but nothing to pay. */
export abstract class VaultWithoutPayments extends VaultBase {
  /**
   * Being `async`, it gives a rejected promise and doesn't throw at the call itself.
   */
  override async buildEncodedTx(_params: BuildEncodedTxParams): Promise<unknown> {
    throw new NotImplemented()
  }

  override async updateUnsignedTx(_params: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    throw new NotImplemented()
  }

  override async buildDecodedTx(_params: BuildDecodedTxParams): Promise<DecodedTx> {
    throw new NotImplemented()
  }

  /**
   * Answers where the others reject: no error is read as a refusal. It's a property holding a
   * function, so a subclass can't reach it through `super`.
   */
  override readonly readRefusal = (_error: unknown): TxRefusal | undefined => undefined

  override async describeClaims(_payment: KnownPayment): Promise<TxClaims> {
    throw new NotImplemented()
  }

  override async findObstacle(_payment: KnownPayment): Promise<TxObstacle | undefined> {
    throw new NotImplemented()
  }
}
