/*
 * Gives software and hardware signers one way to a finished transaction: build the bytes, have the
 * callback sign them, check the result, then serialize. Nothing is returned unless the signature
 * fits the public key.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { generateSignBytes } from '../transactions/generateSignBytes'
import { serializeSignedTx } from '../transactions/signedTx'
import type { TransactionWrapper } from '../transactions/TransactionWrapper'

const { bytesToHex, bytesToText, hexToBytes } = bytesHelpers

/** Whoever signs. Refuses the signature of another key, or under something else. */
export async function signTx({
  txWrapper,
  publicKey: pubKey,
  sign,
}: {
  txWrapper: TransactionWrapper
  publicKey: string
  sign: (bytes: Uint8Array) => Uint8Array | Promise<Uint8Array>
}): Promise<{ txid: string; rawTx: string }> {
  const bytes = generateSignBytes(txWrapper)
  const signature = await sign(bytes)
  // A compact signature is two numbers of 32 bytes, 64 in all; one with a recovery byte has 65 and
  // is refused.
  if (signature.length !== 64 || !secp256k1.verify(signature, bytes, hexToBytes(pubKey))) {
    throw new SignedOtherwiseError('The signature isn’t that of this account')
  }
  const tx = serializeSignedTx({ txWrapper, signature: { signatures: [signature] }, publicKey: { pubKey } })
  // The id is the hash of the serialized transaction, signature included.
  return { txid: bytesToHex(sha256(tx)).toUpperCase(), rawTx: bytesToText(tx, 'base64') }
}
