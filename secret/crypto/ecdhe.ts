import { secp256k1 } from '@noble/curves/secp256k1.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { bytesToHex, hexToBytes } = bytesHelpers

/** A fresh secp256k1 pair for one pairing of two devices, as hex. */
export async function generateECDHEKeyPair({ isCompressed = true }: { isCompressed?: boolean } = {}) {
  const privateKey = secp256k1.utils.randomSecretKey()
  const publicKey = secp256k1.getPublicKey(privateKey, isCompressed)
  const pair = { privateKey: bytesToHex(privateKey), publicKey: bytesToHex(publicKey) }
  privateKey.fill(0)
  return pair
}

const isHexOf = (text: string, length: number) => text.length === length && /^[0-9a-f]+$/i.test(text)

/** The shared point in its compressed form, as 66 hex characters. */
export async function getSharedSecret({ privateKey, publicKey }: { privateKey: string; publicKey: string }) {
  if (!isHexOf(privateKey, 64)) throw new KelvraLocalError('Invalid private key')
  if (!isHexOf(publicKey, 66)) throw new KelvraLocalError('Invalid public key')
  const privateBytes = hexToBytes(privateKey)
  try {
    return bytesToHex(secp256k1.getSharedSecret(privateBytes, hexToBytes(publicKey), true))
  } catch {
    // The other device sends the public key, so it may be no point of the curve.
    throw new KelvraLocalError('Invalid shared secret')
  } finally {
    privateBytes.fill(0)
  }
}

export const ECDHE = { generateECDHEKeyPair, getSharedSecret }
