import { decryptAsync, decryptImportedCredential } from '@secret/index'
import { batchGetKeys, getDeriverByCurveName } from '@secret/phrasesAndKeys'
import { extendedKeyText } from '@shared/accounts/extendedKeyVersions'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { getUtxoAccountPrefixPath } from '../../base/core/bip44Paths'
import type { CoreApiGetExportedSecretKeyParams } from '../../base/core/types'
import { encodeExtendedKey, readXprvtNode } from '../../btc/sdk/extendedKeys'

const { bytesToHex, hexToBytes } = bytesHelpers

/** How the text of an extended private key begins, as the network's own programs write it. */
const VERSION = 0x42_6c_6b_73
const LENGTH = 78
const KEY_AT = 45

/** The bytes of an account's extended private key (BIP-32), as hex. They are stored so. Nothing for other texts. */
export function readKeyText(text: string): string | undefined {
  try {
    const bytes = extendedKeyText.decode(text.trim())
    const hex = bytesToHex(bytes)
    const isOwn = new DataView(bytes.buffer, bytes.byteOffset).getUint32(0) === VERSION
    if (bytes.length !== LENGTH || !isOwn || bytes[KEY_AT] !== 0) return undefined
    return deriveAccountKey(hex) && hex
  } catch {
    return undefined
  }
}

/** The key of the account's address. All hex. */
export function deriveAccountKey(extendedKey: string): string {
  const { CKDPriv } = getDeriverByCurveName('secp256k1')
  const top = readXprvtNode(hexToBytes(extendedKey))
  return bytesToHex(CKDPriv(CKDPriv(top, 0), 0).key)
}

/** It opens the account in other wallets, too. */
export async function exportKeyText({
  credentials: { hd, imported },
  password,
  account,
}: Pick<CoreApiGetExportedSecretKeyParams, 'credentials' | 'password' | 'account'>): Promise<string> {
  if (imported) {
    const { privateKey } = await decryptImportedCredential({ credential: imported, password })
    return extendedKeyText.encode(hexToBytes(privateKey))
  }
  if (!hd) throw new KelvraLocalError('The account has no credential to export')
  const path = getUtxoAccountPrefixPath({ fullPath: account.path })
  const [found] = await batchGetKeys({
    type: 'private',
    curveName: 'secp256k1',
    hdCredential: hd,
    password,
    prefix: 'm',
    relPaths: [path.replace(/^m\//, '')],
  })
  const { parentFingerPrint, extendedKey } = checkIsDefined(found)
  const key = await decryptAsync({ password, data: extendedKey.key, ignoreLogger: true })
  const node = { key, chainCode: extendedKey.chainCode }
  return encodeExtendedKey({ version: VERSION, path, parentFingerPrint, node })
}
