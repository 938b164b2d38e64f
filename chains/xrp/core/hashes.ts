import { sha512 } from '@noble/hashes/sha2.js'
import { encodeForSigning } from 'ripple-binary-codec'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { XrpEncodedTx } from '../transactions/encodedTx'

// Hashes and their prefixes by the XRP Ledger's documentation.

const { bytesToHex, hexToBytes } = bytesHelpers

/** What stands before signed bytes when their id is made: "TXN" and a zero. */
const ID_PREFIX = '54584E00'

/** The ledger's hash is the first half of SHA-512. */
const hash = (hex: string): Uint8Array => sha512(hexToBytes(hex)).slice(0, 32)

/** What a signature covers: the payment, and whose key signs it. */
export const hashForSigning = (payment: XrpEncodedTx & { SigningPubKey: string }): Uint8Array =>
  hash(encodeForSigning(payment))

/** The id of signed bytes. */
export const hashSignedTx = (rawTx: string): string => bytesToHex(hash(ID_PREFIX + rawTx)).toUpperCase()
