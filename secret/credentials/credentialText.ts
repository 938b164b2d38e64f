import { IncorrectPassword } from '@shared/errors'
import { decryptStringAsync, encryptStringAsync } from '../encryption/encryption'

/** A kind prefix, then the hex of the record's JSON encrypted under the password. */
export type EncryptedCredential = string

type PasswordParams = { password: string; allowRawPassword?: boolean }

export async function encryptCredential({
  prefix,
  credential,
  ...options
}: PasswordParams & { prefix: string; credential: object }): Promise<EncryptedCredential> {
  const data = JSON.stringify(credential)
  return prefix + (await encryptStringAsync({ ...options, data, dataEncoding: 'utf8' }))
}

/** What doesn't yield a whole record counts as a wrong password, which passes the padding check by chance. */
export async function decryptCredential<Credential>({
  prefix,
  credential,
  isCredential,
  ...options
}: PasswordParams & {
  prefix: string
  credential: EncryptedCredential
  isCredential: (value: unknown) => value is Credential
}): Promise<Credential> {
  if (!credential.startsWith(prefix)) throw new IncorrectPassword()
  const data = credential.slice(prefix.length)
  const record = parseJson(await decryptStringAsync({ ...options, data, resultEncoding: 'utf8' }))
  if (!isCredential(record)) throw new IncorrectPassword()
  return record
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
