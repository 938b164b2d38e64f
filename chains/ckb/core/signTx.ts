import { secp256k1 } from '@noble/curves/secp256k1.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { writeLittleEndian } from '../../base/numbers/writeLittleEndian'
import type { EncodedTxCkb } from '../transactions/encodedTx'
import { writeRawTx, writeWitness } from '../transactions/writeTx'
import type { CkbTx } from '../transactions/ckbTx'
import { hash, hashKey } from './hash'

// Signatures as the lock of a key wants them: SECP256K1/blake160, Nervos RFC 24.

const { bytesToHex, hexToBytes } = bytesHelpers

const SIGNATURE_LENGTH = 65
/** Keeps a signature's room while it doesn't exist. */
export const emptyWitness = `0x${bytesToHex(writeWitness(new Uint8Array(SIGNATURE_LENGTH)))}`

/** What the signature covers beside the transaction's id. All inputs have the account's lock. */
export const getSignedWitnesses = ({ witnesses }: CkbTx): Uint8Array =>
  concatBytes(
    ...witnesses.map(hexToBytes).flatMap((witness) => [writeLittleEndian(witness.length, 8), witness]),
  )

export const getTxId = (tx: CkbTx): string => `0x${bytesToHex(hash(writeRawTx(tx)))}`

export const hashForSigning = (tx: CkbTx): Uint8Array => hash(hash(writeRawTx(tx)), getSignedWitnesses(tx))

/** By the hash of its key. */
export function checkIsSignedBy({
  digest,
  signature,
  keyHash,
}: {
  digest: Uint8Array
  signature: Uint8Array
  keyHash: string
}): boolean {
  const recovered = Uint8Array.of(signature[64] ?? 0, ...signature.subarray(0, 64))
  try {
    return hashKey(secp256k1.recoverPublicKey(recovered, digest, { prehash: false })) === keyHash
  } catch {
    return false
  }
}

export function attachSignature({
  encodedTx,
  signature,
}: {
  encodedTx: EncodedTxCkb
  signature: Uint8Array
}): SignedTx<EncodedTxCkb> {
  const { tx } = encodedTx
  const witnesses = [`0x${bytesToHex(writeWitness(signature))}`, ...tx.witnesses.slice(1)]
  return {
    txid: getTxId(tx),
    rawTx: JSON.stringify({ ...tx, witnesses }),
    encodedTx,
  }
}
