import { ripemd160 } from '@noble/hashes/legacy.js'
import { sha256 as nobleSha256, sha512 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

export async function sha256(data: Uint8Array | string): Promise<Uint8Array> {
  return nobleSha256(bytesHelpers.toBuffer(data))
}

/** RIPEMD-160 of SHA-256. */
export function hash160Sync(data: Uint8Array): Uint8Array {
  return ripemd160(nobleSha256(data))
}

export async function hash160(data: Uint8Array | string): Promise<Uint8Array> {
  return hash160Sync(bytesHelpers.toBuffer(data))
}

type Sha512ProParams = { data: string; iterations?: number; iterationSalt?: string }

/**
 * SHA-512 run again and again, each time over the last digest (first over the text) followed by the salt.
 * Devices of one member compare such digests: never change the steps.
 */
export async function sha512Pro({
  data,
  iterations = 1,
  iterationSalt = '',
}: Sha512ProParams): Promise<Uint8Array> {
  if (!Number.isSafeInteger(iterations) || iterations < 1) {
    throw new KelvraLocalError('Iterations must be a whole number from 1')
  }
  const salt = bytesHelpers.utf8ToBytes(iterationSalt)
  let digest = bytesHelpers.utf8ToBytes(data)
  for (let i = 0; i < iterations; i += 1) digest = sha512(concatBytes(digest, salt))
  return digest
}
