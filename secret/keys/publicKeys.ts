/*
 * Picks the implementation by curve name and hands the work on: expanding a public key goes to the
 * curve itself, deriving a child to that curve's deriver.
 */
import type { KeyNode } from './derivation'
import type { CurveName } from './curves'
import { curves } from './curves'
import { getDeriverByCurveName } from './derivation'

export const uncompressPublicKey = (curveName: CurveName, publicKey: Uint8Array): Uint8Array =>
  curves[curveName].uncompressPublicKey(publicKey)

/** The public child of a public node. */
export const CKDPub = async (curveName: CurveName, parent: KeyNode, index: number): Promise<KeyNode> =>
  getDeriverByCurveName(curveName).CKDPub(parent, index)
