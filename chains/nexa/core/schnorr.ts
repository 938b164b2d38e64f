import { secp256k1 } from '@noble/curves/secp256k1.js'
import { hmac } from '@noble/hashes/hmac.js'
import { sha256, sha512 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

// Schnorr signatures by Bitcoin Cash's specification of May 2019, which isn't Bitcoin's BIP-340.

const { Point } = secp256k1
const { Fp, Fn } = Point
const KEY_LENGTH = 32

const readNumber = (bytes: Uint8Array) => BigInt(`0x${bytesHelpers.bytesToHex(bytes)}`)

/** Of the two points with the same first number, the one that signatures mean. */
const isMeant = (y: bigint) => Fp.eql(Fp.pow(y, (Fp.ORDER - 1n) / 2n), Fp.ONE)

const getChallenge = (x: Uint8Array, publicKey: Uint8Array, digest: Uint8Array) =>
  Fn.create(readNumber(sha256(concatBytes(x, publicKey, digest))))

/** The secret number goes by key and digest: the same one under two digests would give the key away. */
export function sign({ digest, key }: { digest: Uint8Array; key: Uint8Array }): Uint8Array {
  const secret = Fn.create(readNumber(hmac(sha512, key, digest)))
  const { x, y } = Point.BASE.multiply(secret).toAffine()
  const start = Fp.toBytes(x)
  const challenge = getChallenge(start, secp256k1.getPublicKey(key), digest)
  const end = Fn.add(isMeant(y) ? secret : Fn.neg(secret), Fn.mul(challenge, readNumber(key)))
  return concatBytes(start, Fn.toBytes(end))
}

export function verify({
  digest,
  signature,
  publicKey,
}: {
  digest: Uint8Array
  signature: Uint8Array
  publicKey: Uint8Array
}): boolean {
  if (signature.length !== 2 * KEY_LENGTH) return false
  const start = signature.subarray(0, KEY_LENGTH)
  const end = readNumber(signature.subarray(KEY_LENGTH))
  if (end === 0n || end >= Fn.ORDER) return false
  const challenge = getChallenge(start, publicKey, digest)
  const point = Point.BASE.multiply(end).subtract(Point.fromBytes(publicKey).multiply(challenge))
  if (point.is0()) return false
  const { x, y } = point.toAffine()
  return isMeant(y) && x === readNumber(start)
}
