import { secp256k1 } from '@noble/curves/secp256k1.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** A point of the curve, and a signature's r and s. */
type Point = InstanceType<typeof secp256k1.Point>
type Signature = ReturnType<typeof secp256k1.Signature.fromBytes>

const options = { prehash: false } as const

/** Signs digests. */
export class HashKeySigner {
  readonly keyHex: string
  readonly pk: Point
  /** Compressed. */
  readonly pkHex: string
  private readonly key: Uint8Array

  constructor(keyHex: string) {
    if (!keyHex) throw new KelvraLocalError('Invalid key')
    this.keyHex = keyHex
    this.key = bytesHelpers.hexToBytes(keyHex)
    const publicKey = secp256k1.getPublicKey(this.key)
    this.pk = secp256k1.Point.fromBytes(publicKey)
    this.pkHex = bytesHelpers.bytesToHex(publicKey)
  }

  sign(digest: Uint8Array): Signature {
    if (digest.length === 0) throw new KelvraLocalError('Invalid message')
    return secp256k1.Signature.fromBytes(secp256k1.sign(digest, this.key, options))
  }

  verify(digest: Uint8Array, signature: Signature): boolean {
    try {
      return secp256k1.verify(signature.toBytes(), digest, this.pk.toBytes(), options)
    } catch {
      return false
    }
  }
}
