/*
 * Opens an HD wallet's encrypted credential with the password, turns the hex seed inside it into
 * bytes and derives the master node of the chosen curve. The seed bytes are cleared before the
 * node is returned, which leaves its key for the caller to clear.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { EncryptedCredential } from '../credentials/credentialText'
import { decryptRevealableSeed } from '../credentials/hdCredential'
import type { PrivateNode } from './createDeriver'
import type { CurveName } from './Curve'
import { getDeriverByCurveName } from './getDeriverByCurveName'

export type HdKeyParams = {
  curveName: CurveName
  hdCredential: EncryptedCredential
  password: string
}

/** The root of an HD wallet's keys. Callers wipe its key when they are done. */
export async function deriveMasterNode({
  curveName,
  hdCredential,
  password,
}: HdKeyParams): Promise<PrivateNode> {
  const rs = await decryptRevealableSeed({ rs: hdCredential, password })
  const seed = bytesHelpers.hexToBytes(rs.seed)
  const node = await getDeriverByCurveName(curveName).generateMasterKeyFromSeedAsync(seed)
  seed.fill(0)
  return node
}
