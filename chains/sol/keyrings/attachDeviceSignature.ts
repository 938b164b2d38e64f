/*
 * Guards the way of a signature from a device into a transaction. The bytes to sign are taken from
 * the transaction, the signature is verified against them and the address, and only then is it
 * attached. The keyrings use the first two steps by themselves, too.
 */
import { KelvraLocalError, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { attachSignature } from '../core/attachSignature'
import { readEncodedTx } from '../transactions/encodedTx'
import { verifySignature } from '../messages/verifySignature'

/** What a device signs of a transaction. Others than the account's aren't shown to it. */
export function getSignedBytes({
  encodedTx,
  signerAddress,
}: {
  encodedTx: unknown
  signerAddress: string
}): Uint8Array {
  const { messageBytes, signatures } = readEncodedTx(encodedTx)
  // The signatures have a key for each required signer, even while its signature is still missing.
  if (signerAddress in signatures) return Uint8Array.from(messageBytes)
  // The first signer is the one who pays the fee; it is only named in the error.
  const [payer] = Object.keys(signatures)
  throw new KelvraLocalError(`The transaction is from ${payer}, not from ${signerAddress}`)
}

/** Refuses the signature of another key, or under something else. */
export function readDeviceSignature({
  signature: hex,
  bytes,
  signerAddress,
}: {
  signature: string
  bytes: Uint8Array
  signerAddress: string
}): Uint8Array {
  const signature = bytesHelpers.hexToBytes(hex)
  if (verifySignature({ signature, bytes, signerAddress })) return signature
  throw new SignedOtherwiseError(`The signature isn’t that of ${signerAddress}`)
}

export function attachDeviceSignature({
  encodedTx,
  signature,
  signerAddress,
}: {
  encodedTx: unknown
  /** Hex. */
  signature: string
  signerAddress: string
}): SignedTx {
  // Read from the transaction again, so the check covers exactly what the signature gets attached
  // to.
  const bytes = getSignedBytes({ encodedTx, signerAddress })
  const read = readDeviceSignature({ signature, bytes, signerAddress })
  return attachSignature({ encodedTx, signerAddress, signature: read })
}
