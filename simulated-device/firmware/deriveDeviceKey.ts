/*
 * Walks from the seed's master key down one child for each number of `address_n`; an empty path
 * gives the master key itself.
 */
import { getDeriverByCurveName, type CurveName } from '@secret/phrasesAndKeys'
import type { DeviceKey } from './DeviceSide'

export function deriveDeviceKey({
  seed,
  address_n,
  curve,
}: {
  seed: Uint8Array
  address_n: readonly number[]
  curve: CurveName
}): DeviceKey {
  const { CKDPriv, N, generateMasterKeyFromSeed } = getDeriverByCurveName(curve)
  const node = address_n.reduce(CKDPriv, generateMasterKeyFromSeed(seed))
  return { privateKey: node.key, publicKey: N(node).key }
}
