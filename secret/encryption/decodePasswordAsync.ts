import { IncorrectPassword, KelvraLocalError } from '@shared/errors'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { decodeSensitiveTextAsync, isEncodedSensitiveText } from './sensitiveText'

type DecodePasswordParams = { password: string; key?: string; ignoreLogger?: boolean }

/** The password as the user typed it. One that isn't encoded is taken as it stands. */
export async function decodePasswordAsync({
  password,
  key,
  ignoreLogger,
}: DecodePasswordParams): Promise<string> {
  if (!isEncodedSensitiveText(password)) return password
  if (platformEnv.isExtensionUi) throw new KelvraLocalError('decodePassword can NOT be called from UI')
  return decodeSensitiveTextAsync({ encodedText: password, key, ignoreLogger })
}

/** For work that nobody may do without one. */
export async function requirePassword(params: DecodePasswordParams): Promise<string> {
  const password = await decodePasswordAsync(params)
  if (!password) throw new IncorrectPassword()
  return password
}
