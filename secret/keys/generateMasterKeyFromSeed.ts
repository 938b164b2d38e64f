import { encryptAsync } from '../encryption/encryption'
import type { KeyNode } from './derivation'
import { deriveMasterNode } from './derivation'
import type { HdKeyParams } from './derivation'

/** The master private key, encrypted under the same password, with its chain code. */
export async function generateMasterKeyFromSeed(params: HdKeyParams): Promise<KeyNode> {
  const master = await deriveMasterNode(params)
  const key = await encryptAsync({ password: params.password, data: master.key })
  master.key.fill(0)
  return { key, chainCode: master.chainCode }
}
