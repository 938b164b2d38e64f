/*
 * Creates one deriver for each curve when the module loads and returns that same object on every
 * call; derivers keep no keys between calls.
 */
import { createDeriver } from './createDeriver'
import type { Deriver } from './createDeriver'
import type { CurveName } from './Curve'
import { curves } from './curves'

const derivers: Record<CurveName, Deriver> = {
  secp256k1: createDeriver(curves.secp256k1),
  nistp256: createDeriver(curves.nistp256),
  ed25519: createDeriver(curves.ed25519),
}

export const getDeriverByCurveName = (curveName: CurveName): Deriver => derivers[curveName]
