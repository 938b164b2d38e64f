import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { encryptAsync } from '../encryption/encryption'
import { getWebembedSecretApi } from '../webembed'
import { createKeyTree, deriveMasterNode } from './derivation'
import type { HdKeyParams, KeyNode } from './derivation'

export type BatchKeysParams = HdKeyParams & {
  /** From the root, as in "m/44'/60'/0'". */
  prefix: string
  /** What follows the prefix, as in "0/5". */
  relPaths: readonly string[]
  /** Leaves them empty. Where all keys are hardened, each costs as much as its key. */
  withoutFingerPrints?: boolean
}

export type DerivedKeyNode = {
  path: string
  parentFingerPrint: Uint8Array
  /** The key is the public key's bytes, or the private key encrypted under the password. */
  extendedKey: KeyNode
}

/** One node for each relative path, in their order. */
export async function batchGetKeys({
  type,
  prefix,
  relPaths,
  withoutFingerPrints,
  ...params
}: BatchKeysParams & { type: 'private' | 'public' }): Promise<DerivedKeyNode[]> {
  const tree = createKeyTree({ curveName: params.curveName, master: await deriveMasterNode(params) })

  async function getEncryptedNode(path: string): Promise<KeyNode> {
    const { key, chainCode } = tree.getNode(path)
    return { key: await encryptAsync({ password: params.password, data: key }), chainCode }
  }

  const getExtendedKey = type === 'public' ? tree.getPublicNode : getEncryptedNode
  try {
    return await Promise.all(
      relPaths.map(async (relPath) => {
        const path = `${prefix}/${relPath}`
        return {
          path,
          parentFingerPrint: withoutFingerPrints ? new Uint8Array() : tree.getParentFingerPrint(path),
          extendedKey: await getExtendedKey(path),
        }
      }),
    )
  } finally {
    tree.wipe()
  }
}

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
