import { hash160Sync } from '../crypto/hash'
import type { CurveName } from './Curve'
import { curves } from './curves'

/** The first four bytes of HASH160 tell a node's children where they come from. */
export const getFingerprint = (curveName: CurveName, publicKey: Uint8Array): Uint8Array =>
  hash160Sync(curves[curveName].serializePublicKey(publicKey)).slice(0, 4)
