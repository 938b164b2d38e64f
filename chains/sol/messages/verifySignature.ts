import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'

/** What can't be read was signed by nobody. */
export function verifySignature({
  signature,
  bytes,
  signerAddress,
}: {
  signature: Uint8Array
  bytes: Uint8Array
  signerAddress: string
}): boolean {
  try {
    return ed25519.verify(signature, bytes, base58.decode(signerAddress))
  } catch {
    return false
  }
}
