import { decryptAsync, decryptImportedCredential } from '@secret/index'
import { batchGetKeys } from '@secret/phrasesAndKeys'
import type { CurveName } from '@secret/phrasesAndKeys'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { CoreApiAccount, CoreApiCredentials } from './types'

/**
 * An account's keys as hex, by full path: those of its relative paths, or the one at its own path. An imported
 * account has one key, which stands at the account's path, too.
 */
export async function getAccountPrivateKeys({
  curveName,
  password,
  credentials,
  account,
  relPaths,
}: {
  curveName: CurveName
  password: string
  credentials: CoreApiCredentials
  account: CoreApiAccount
  relPaths?: string[]
}): Promise<Record<string, string>> {
  if (credentials.imported) {
    const { privateKey } = await decryptImportedCredential({ credential: credentials.imported, password })
    return { [account.path]: privateKey }
  }
  if (!credentials.hd) throw new KelvraLocalError('The account has no credential to sign with')

  const nodes = await batchGetKeys({
    type: 'private',
    withoutFingerPrints: true,
    curveName,
    hdCredential: credentials.hd,
    password,
    ...(relPaths ? { prefix: account.path, relPaths } : splitAtLastSegment(account.path)),
  })
  const keys = await Promise.all(
    nodes.map(async ({ path, extendedKey }) => {
      const key = await decryptAsync({ password, data: extendedKey.key, ignoreLogger: true })
      return [path, bytesHelpers.bytesToHex(key)] as const
    }),
  )
  return Object.fromEntries(keys)
}

function splitAtLastSegment(path: string): { prefix: string; relPaths: string[] } {
  const at = path.lastIndexOf('/')
  return { prefix: path.slice(0, at), relPaths: [path.slice(at + 1)] }
}
