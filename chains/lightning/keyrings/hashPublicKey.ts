import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** By it, the Lightning service knows an account's extended public key. */
export const hashPublicKey = (pub = ''): string =>
  bytesHelpers.bytesToHex(sha256(bytesHelpers.utf8ToBytes(pub)))
