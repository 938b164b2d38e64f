/*
 * Turns an account's credential into the text of its extended private key. An imported credential
 * already holds that key and is only decrypted and encoded again, while an HD one is derived at
 * the account's path first.
 */
import { decryptAsync, decryptImportedCredential } from '@secret/index'
import { batchGetKeys } from '@secret/phrasesAndKeys'
import { extendedKeyText } from '@shared/accounts/extendedKeyVersions'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { CoreApiGetExportedSecretKeyParams } from '../../base/core/types'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { encodeExtendedKey, getBtcForkVersionBytesByAddressEncoding } from '../sdk/extendedKeys'

/** The account's extended private key. Its first bytes tell which kind of address to import it for. */
export async function exportAccountXprvt({
  btcForkNetwork,
  credentials: { hd, imported },
  password,
  account: { path },
  addressEncoding,
}: Omit<CoreApiGetExportedSecretKeyParams, 'networkInfo' | 'keyType'> & {
  btcForkNetwork: BtcForkNetwork
}): Promise<string> {
  // Takes precedence if both credentials are given. The address encoding plays no part here, as
  // the stored key keeps its own version bytes.
  if (imported) {
    const { privateKey } = await decryptImportedCredential({ credential: imported, password })
    return extendedKeyText.encode(bytesHelpers.hexToBytes(privateKey))
  }
  if (!hd) throw new KelvraLocalError('The account has no credential to export')
  const versions = getBtcForkVersionBytesByAddressEncoding({ addressEncoding, btcForkNetwork })
  // The prefix supplies the root, so "m/84'/0'/0'" is passed as "84'/0'/0'".
  const [derived] = await batchGetKeys({
    type: 'private',
    curveName: 'secp256k1',
    hdCredential: hd,
    password,
    prefix: 'm',
    relPaths: [path.replace(/^m\//, '')],
  })
  if (!derived) throw new KelvraLocalError(`No key at ${path}`)
  const { parentFingerPrint, extendedKey } = derived
  // The derived key is still encrypted with the password, unlike the chain code. Encoding it
  // without this step would export ciphertext.
  const key = await decryptAsync({ password, data: extendedKey.key, ignoreLogger: true })
  const node = { key, chainCode: extendedKey.chainCode }
  return encodeExtendedKey({ version: versions.private, path, parentFingerPrint, node })
}
