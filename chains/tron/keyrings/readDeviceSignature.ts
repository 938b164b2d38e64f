/*
 * Recovers the address that made a signature over a digest, and lets the signature through if it
 * is the expected one.
 */
import { recoverAddress } from 'ethers'
import { SignedOtherwiseError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { toBase58Address } from '../addresses/tronAddress'

const { addHexPrefix, stripHexPrefix } = hexHelpers

/** Gives it as hex with "0x". Refuses the signature of another key, or under something else. */
export function readDeviceSignature({
  signature,
  digest,
  signerAddress,
}: {
  signature: string
  digest: string
  signerAddress: string
}): string {
  const hex = addHexPrefix(signature)
  if (findSigner({ signature: hex, digest: addHexPrefix(digest) }) === signerAddress) return hex
  throw new SignedOtherwiseError(`The signature isn’t that of ${signerAddress}`)
}

function findSigner({ signature, digest }: { signature: string; digest: string }): string | undefined {
  try {
    // recoverAddress gives 20 bytes in hex. Tron puts the byte 41 before them and writes the whole
    // in base58, the form signerAddress must have.
    return toBase58Address(`41${stripHexPrefix(recoverAddress(digest, signature))}`)
  } catch {
    // An unreadable signature has no signer, so it ends in the same SignedOtherwiseError.
    return undefined
  }
}
