/*
 * Signs a Neo N3 transaction for one of its signers and gives back its id and the bytes to send.
 * The unsigned bytes are written once, and the same bytes go to the sign callback, to the check of
 * its answer and into the id. That check comes before the witness is made, so a signature by
 * another key ends in an error and not in a raw transaction.
 */
import { p256 } from '@noble/curves/nist.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { base64 } from '@scure/base'
import { KelvraLocalError, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { getScriptHash, readScriptHash, writeScriptHash } from '../addresses/neoAddress'
import { getKeyAddress, writeVerificationScript } from '../addresses/verificationScript'
import { ScriptWriter, writeNumber } from '../script/ScriptWriter'
import { readEncodedTx } from './NeoTransaction'
import { writeSignedTx, writeUnsignedTx } from './writeTransaction'

// Ids and signatures as the documentation of Neo N3 has them.

const { bytesToHex, hexToBytes } = bytesHelpers

/** Hex. */
type NeoSignature = { signature: string; publicKey: string }

/** The id, as the network writes it. */
export const getTxid = (unsignedBytes: Uint8Array): string =>
  `0x${bytesToHex(sha256(unsignedBytes).toReversed())}`

/** Refuses the signature of another key, or under something else. */
export function verifySignature({
  bytes,
  magic,
  address,
  signature,
  publicKey,
}: NeoSignature & { bytes: Uint8Array; magic: number; address: string }): void {
  // The network's number stands before the hash, so a signature for one network doesn't hold on
  // another.
  const signed = Uint8Array.from([...writeNumber({ value: BigInt(magic), size: 4 }), ...sha256(bytes)])
  const key = hexToBytes(publicKey)
  // A signature can be valid under its own key and still be a stranger's, so the key has to lead
  // to the address too.
  const isOwn = getKeyAddress(key) === address
  // The network takes either half of all signatures.
  if (isOwn && p256.verify(hexToBytes(signature), signed, key, { lowS: false })) return
  throw new SignedOtherwiseError(`The signature isn’t that of ${address}`)
}

export async function signTx({
  encodedTx,
  address,
  magic,
  sign,
}: {
  encodedTx: unknown
  address: string
  /** Tells networks apart. */
  magic: number
  sign: (bytes: Uint8Array) => Promise<NeoSignature>
}): Promise<SignedTx> {
  const tx = readEncodedTx(encodedTx)
  // Reading and writing each account again brings them to one spelling, which indexOf needs to
  // find the address.
  const accounts = tx.signers.map(({ account }) => writeScriptHash(readScriptHash(account)))
  const place = accounts.indexOf(getScriptHash(address))
  if (place === -1) throw new KelvraLocalError(`The transaction isn’t for ${address} to sign`)
  const bytes = writeUnsignedTx(tx)
  const { signature, publicKey } = await sign(bytes)
  verifySignature({ bytes, magic, address, signature, publicKey })
  const witness = {
    invocation: base64.encode(new ScriptWriter().pushBytes(hexToBytes(signature)).toBytes()),
    verification: base64.encode(writeVerificationScript(hexToBytes(publicKey))),
  }
  // Others may have signed already; a contract signs with nothing.
  const nothing = { invocation: '', verification: '' }
  // Witnesses follow the order of the signers: if the second of two signs here, the first keeps
  // its witness or gets an empty one.
  const witnesses = accounts.map((_, index) => (index === place ? witness : (tx.witnesses[index] ?? nothing)))
  const rawTx = base64.encode(writeSignedTx({ ...tx, witnesses }))
  // The id covers the unsigned bytes alone, so witnesses added later don't change it.
  return { txid: getTxid(bytes), rawTx, encodedTx, signature, publicKey }
}
