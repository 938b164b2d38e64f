/*
 * Computes the fingerprint of a wallet's master public key, in the embedded page if the caller
 * asks for that and a page is available, otherwise here. Without useWebembedApi the work is done
 * locally.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getWebembedSecretApi } from '../webembed'
import { curves } from './curves'
import { deriveMasterNode } from './derivation'
import type { HdKeyParams } from './derivation'
import { getFingerprint } from './derivation'

/** Eight hex digits by which devices and descriptors name a seed. */
export async function generateRootFingerprintHexAsync({
  useWebembedApi,
  ...params
}: HdKeyParams & { useWebembedApi?: boolean }): Promise<string> {
  const page = useWebembedApi ? getWebembedSecretApi() : undefined
  if (page) return page.generateRootFingerprintHexAsync(params)
  const master = await deriveMasterNode(params)
  const publicKey = curves[params.curveName].publicFromPrivate(master.key)
  // Only the public key is needed from here on.
  master.key.fill(0)
  return bytesHelpers.bytesToHex(getFingerprint(params.curveName, publicKey))
}
