import { randomBytes } from '@noble/hashes/utils.js'

/** 256 bits from the platform's secure random source. */
export const generateKey = (): Uint8Array => randomBytes(32)
