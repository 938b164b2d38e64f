import type { KeyNode } from './createDeriver'
import type { CurveName } from './Curve'
import { curves } from './curves'
import { getDeriverByCurveName } from './getDeriverByCurveName'

export const uncompressPublicKey = (curveName: CurveName, publicKey: Uint8Array): Uint8Array =>
  curves[curveName].uncompressPublicKey(publicKey)

/** The public child of a public node. */
export const CKDPub = async (curveName: CurveName, parent: KeyNode, index: number): Promise<KeyNode> =>
  getDeriverByCurveName(curveName).CKDPub(parent, index)
