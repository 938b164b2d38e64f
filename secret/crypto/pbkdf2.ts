import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { pbkdf2BackEnds } from './pbkdf2BackEnds'
import type { Pbkdf2Input } from './pbkdf2BackEnds'

type Pbkdf2Params = Omit<Pbkdf2Input, 'password' | 'salt'> & {
  password: Uint8Array | string
  salt: Uint8Array | string
}

/** PBKDF2-HMAC-SHA256 in the platform's native engine. Texts are hex. */
export async function pbkdf2(params: Pbkdf2Params): Promise<Uint8Array> {
  return pbkdf2BackEnds.pbkdf2ByRNAes(readInput(params))
}

/** The same in this thread, which stands still for the best part of a second. */
export function pbkdf2Sync(params: Pbkdf2Params): Uint8Array {
  return pbkdf2BackEnds.pbkdf2ByAsmcryptoSync(readInput(params))
}

function readInput({ password, salt, ...rest }: Pbkdf2Params): Pbkdf2Input {
  const input = { ...rest, password: bytesHelpers.toBuffer(password), salt: bytesHelpers.toBuffer(salt) }
  if (input.password.length === 0) throw new KelvraLocalError('Zero-length password is not supported')
  if (input.salt.length === 0) throw new KelvraLocalError('Zero-length salt is not supported')
  return input
}
