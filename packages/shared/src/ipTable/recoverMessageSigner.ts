import { secp256k1 } from '@noble/curves/secp256k1.js'
import { keccak_256 } from '@noble/hashes/sha3.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const hashMessage = (message: string): Uint8Array => {
  const bytes = bytesHelpers.utf8ToBytes(message)
  const prefix = bytesHelpers.utf8ToBytes(`\x19Ethereum Signed Message:\n${bytes.length}`)
  return keccak_256(concatBytes(prefix, bytes))
}

/** The account address, in lower case, whose key signed a text as an Ethereum personal message (EIP-191). */
export function recoverMessageSigner({ message, signature }: { message: string; signature: string }): string {
  const bytes = bytesHelpers.hexToBytes(signature)
  if (bytes.length !== 65) throw new RangeError('A signature has 65 bytes')
  const publicKey = secp256k1.Signature.fromBytes(bytes.subarray(0, 64), 'compact')
    .addRecoveryBit(bytes[64] - 27)
    .recoverPublicKey(hashMessage(message))
  // The first byte only names the encoding.
  const hash = keccak_256(publicKey.toBytes(false).subarray(1))
  return `0x${bytesHelpers.bytesToHex(hash.subarray(-20))}`
}
