/*
 * Produces secp256k1 private keys for relative paths below one account. Without an imported
 * credential the work goes to getAccountPrivateKeys; with one, the extended key is decrypted and
 * each relative path is walked down from it.
 */
import { decryptImportedCredential } from '@secret/index'
import { getDeriverByCurveName, parsePathSegment } from '@secret/phrasesAndKeys'
import type { KeyNode } from '@secret/phrasesAndKeys'
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getAccountPrivateKeys } from '../../base/core/getAccountPrivateKeys'
import type { CoreApiGetPrivateKeysParams } from '../../base/core/types'
import { readXprvtNode } from '../sdk/extendedKeys'

/** As hex, by full path. An imported account has an extended key, from which the keys of its addresses follow. */
export async function getBtcPrivateKeys({
  relPaths = [buildUtxoAddressRelPath()],
  ...params
}: Omit<CoreApiGetPrivateKeysParams, 'networkInfo'>): Promise<Record<string, string>> {
  const { credentials, password, account } = params
  if (!credentials.imported) return getAccountPrivateKeys({ ...params, relPaths, curveName: 'secp256k1' })
  const { privateKey } = await decryptImportedCredential({ credential: credentials.imported, password })
  // This node has to stand at account.path, since the relative paths start from it and the results
  // are labelled with that path.
  const top = readXprvtNode(bytesHelpers.hexToBytes(privateKey))
  const { CKDPriv } = getDeriverByCurveName('secp256k1')
  const derive = (node: KeyNode, segment: string) => CKDPriv(node, parsePathSegment(segment))
  // For account path m/84'/0'/0' and relPath 0/5, reduce derives child 0 of top, then child 5 of
  // that, and files the key under m/84'/0'/0'/0/5.
  return Object.fromEntries(
    relPaths.map((relPath) => [
      `${account.path}/${relPath}`,
      bytesHelpers.bytesToHex(relPath.split('/').reduce(derive, top).key),
    ]),
  )
}
