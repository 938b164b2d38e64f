import { ripemd160 } from '@noble/hashes/legacy.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { encodeAccountID } from 'ripple-address-codec'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** By the XRP Ledger's documentation on accounts. */
export const writeAddress = (publicKey: string): string =>
  encodeAccountID(ripemd160(sha256(bytesHelpers.hexToBytes(publicKey))))
