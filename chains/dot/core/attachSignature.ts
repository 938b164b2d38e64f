import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { readRuntime } from '../runtime/readRuntime'
import type { DotEncodedTx } from '../transactions/encodedTx'
import { hashTx, writeSignedTx } from './extrinsic'

/** In front of ed25519 signatures. */
const ED25519 = 0

/** What is kept of the transaction goes without the network's description. */
export function attachSignature({ tx, signature }: { tx: DotEncodedTx; signature: Uint8Array }): SignedTx {
  const runtime = readRuntime(tx.metadataRpc)
  const bytes = writeSignedTx({ runtime, tx, signature: Uint8Array.of(ED25519, ...signature) })
  return { txid: hashTx(bytes), rawTx: hexHelpers.hexlify(bytes), encodedTx: { ...tx, metadataRpc: '' } }
}
