/*
 * Turns an encoded transaction into a signed one that can be sent, whoever holds the key. The
 * transaction is decoded and its signer compared before sign is called, so nobody is asked to sign
 * for another account. What sign gives back is then verified against the key named in the
 * transaction, before anything is put together.
 */
import { KeyType } from '@near-js/crypto'
import { encodeTransaction, Signature, SignedTransaction } from '@near-js/transactions'
import { ed25519 } from '@noble/curves/ed25519.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { base58, base64 } from '@scure/base'
import { KelvraLocalError, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { deserializeTransaction } from '../transactions/encodedTx'

const { bytesToHex } = bytesHelpers

/** Whoever has the key signs: the app or a device. Refuses the signature of another key, or under something else. */
export async function signTx({
  encodedTx,
  address,
  sign,
}: {
  encodedTx: unknown
  /** Of the account that signs. */
  address: string
  /**
   * Software signs the hash, while a device takes the bytes and hashes them itself.
   */
  sign: (transaction: { bytes: Uint8Array; hash: Uint8Array }) => Uint8Array | Promise<Uint8Array>
}): Promise<SignedTx> {
  const transaction = deserializeTransaction(encodedTx)
  if (transaction.signerId !== address) {
    throw new KelvraLocalError(`The transaction is from ${transaction.signerId}, not from ${address}`)
  }
  const bytes = encodeTransaction(transaction)
  const hash = sha256(bytes)
  const data = await sign({ bytes, hash })
  const publicKey = Uint8Array.from(transaction.publicKey.ed25519Key?.data ?? [])
  // The lengths come first: a key of another curve has become an empty array above, and verify can
  // throw on wrong lengths instead of giving false.
  if (publicKey.length !== 32 || data.length !== 64 || !ed25519.verify(data, hash, publicKey)) {
    throw new SignedOtherwiseError(`The signature isn’t that of the key ${bytesToHex(publicKey)}`)
  }
  const signature = new Signature({ keyType: KeyType.ED25519, data })
  const signed = new SignedTransaction({ transaction, signature })
  // The id is the hash of the unsigned part, so the signature doesn't change it.
  return { txid: base58.encode(hash), rawTx: base64.encode(encodeTransaction(signed)), encodedTx }
}
