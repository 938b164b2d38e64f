/*
 * Returns public nodes for many paths, either from the embedded page's API, when the caller allows
 * it and one is available, or by deriving them here. The page answers in hex, so its nodes are
 * turned back into bytes and both ways resolve to the same shape.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getWebembedSecretApi } from '../webembed'
import { batchGetKeys } from './batchGetKeys'
import type { BatchKeysParams, DerivedKeyNode } from './batchGetKeys'

const { hexToBytes } = bytesHelpers

export async function batchGetPublicKeys({
  useWebembedApi = true,
  ...params
}: BatchKeysParams & { useWebembedApi?: boolean }): Promise<DerivedKeyNode[]> {
  const page = useWebembedApi ? getWebembedSecretApi() : undefined
  if (!page) return batchGetKeys({ ...params, type: 'public' })
  const nodes = await page.batchGetPublicKeys(params)
  return nodes.map(({ path, parentFingerPrint, extendedKey: { key, chainCode } }) => ({
    path,
    parentFingerPrint: hexToBytes(parentFingerPrint),
    extendedKey: { key: hexToBytes(key), chainCode: hexToBytes(chainCode) },
  }))
}
