import { encryptAsync } from '../encryption/encryptAsync'
import type { KeyNode } from './createDeriver'
import { deriveMasterNode } from './deriveMasterNode'
import type { HdKeyParams } from './deriveMasterNode'

/** The master private key, encrypted under the same password, with its chain code. */
export async function generateMasterKeyFromSeed(params: HdKeyParams): Promise<KeyNode> {
  const master = await deriveMasterNode(params)
  const key = await encryptAsync({ password: params.password, data: master.key })
  master.key.fill(0)
  return { key, chainCode: master.chainCode }
}
