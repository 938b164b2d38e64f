/*
 * Signs a payment with secp256k1 and encodes it together with its signature.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { encode } from 'ripple-binary-codec'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { XrpEncodedTx } from '../transactions/encodedTx'
import { hashForSigning } from './hashes'

const { bytesToHex } = bytesHelpers

/** The signed bytes, and the signature in them, as hex. */
export function signPayment(payment: XrpEncodedTx, key: Uint8Array): { rawTx: string; signature: string } {
  const SigningPubKey = bytesToHex(secp256k1.getPublicKey(key)).toUpperCase()
  // The signature covers the public key too, so the key must be in the payment before it is
  // hashed.
  const digest = hashForSigning({ ...payment, SigningPubKey })
  // The digest is already a hash; with prehash on, the library would hash it again and the ledger
  // would reject the signature.
  const signature = bytesToHex(secp256k1.sign(digest, key, { prehash: false, format: 'der' })).toUpperCase()
  return { rawTx: encode({ ...payment, SigningPubKey, TxnSignature: signature }), signature }
}
