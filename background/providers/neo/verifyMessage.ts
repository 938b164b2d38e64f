import { p256 } from '@noble/curves/nist.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { writeMessage } from '@chains/neo/transactions/writeMessage'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { hexToBytes } = bytesHelpers
const signatureDigits = 128

/** Whether the key, in either of its forms, has signed the message in the way of NEO's wallets. Both are hex. */
export function verifyMessage({
  message,
  signature,
  publicKey,
}: {
  message: string
  signature: string
  publicKey: string
}): boolean {
  try {
    // No network has the number 0, so that no message is a transaction.
    const signed = Uint8Array.from([0, 0, 0, 0, ...sha256(writeMessage(message))])
    const bytes = hexToBytes(signature.slice(0, signatureDigits))
    return p256.verify(bytes, signed, hexToBytes(publicKey), { lowS: false })
  } catch {
    return false
  }
}
