import type { LightningEncodedTx } from '@shared/types/lightning'
import type { SignedTx } from '@shared/types/signedTx'

/** A payment is followed by its nonce. */
export type LightningSignedTx = SignedTx<LightningEncodedTx> & { nonce: number; randomSeed: number }
