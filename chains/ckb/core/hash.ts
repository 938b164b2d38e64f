import { blake2b } from '@noble/hashes/blake2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const personalization = bytesHelpers.utf8ToBytes('ckb-default-hash')

/** The network's own kind of hash, by Nervos RFC 22. */
export const hash = (...parts: Uint8Array[]): Uint8Array =>
  blake2b(concatBytes(...parts), { dkLen: 32, personalization })

/** What an account's lock knows of its key. */
export const hashKey = (publicKey: Uint8Array): string =>
  `0x${bytesHelpers.bytesToHex(hash(publicKey).subarray(0, 20))}`
