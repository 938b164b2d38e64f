import { IncorrectPassword, KelvraLocalError } from '@shared/errors'
import { DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import { PASSCODE_LENGTH } from '@shared/constants/password'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { requirePassword } from './encryption'
import { derivedKeys } from './derivedKeys'
import { decryptWithPassword, encryptWithPassword } from './passwordEncryption'
import { readSecretText } from './readSecretText'

// The marker proves the app password. It also tells what kind of entry the lock page needs, so that the two can't
// come apart when the app is killed between two writes.
const PASSCODE_PREFIX = 'passcode:'
const PASSWORD_PREFIX = 'password:'

/** The marker of a password that begins to be used. All that is then written under it shares the marker's salt. */
export async function encryptVerifyString({ password }: { password: string; allowRawPassword?: boolean }) {
  const plainPassword = await requirePassword({ password })
  derivedKeys.renew(plainPassword)
  const data = bytesHelpers.utf8ToBytes(DEFAULT_VERIFY_STRING)
  const encrypted = await encryptWithPassword({ password: plainPassword, data })
  const prefix = plainPassword.length === PASSCODE_LENGTH ? PASSCODE_PREFIX : PASSWORD_PREFIX
  return prefix + bytesHelpers.bytesToHex(encrypted)
}

/** The constant that every marker holds. Any password but the right one fails with `IncorrectPassword`. */
export async function decryptVerifyString({
  password,
  verifyString,
}: {
  password: string
  verifyString: string
}): Promise<string> {
  const data = readMarker(verifyString)
  const plainPassword = await requirePassword({ password })
  const { plain, salt, key } = await decryptWithPassword({ password: plainPassword, data })
  if (readSecretText(plain) !== DEFAULT_VERIFY_STRING) throw new IncorrectPassword()
  derivedKeys.adopt({ password: plainPassword, salt, key })
  return DEFAULT_VERIFY_STRING
}

/** A damaged marker must not pass for a wrong password: enough of those erase the app. */
function readMarker(verifyString: string): Uint8Array {
  const hex = /^(?:passcode|password):((?:[0-9a-f]{32}){4,})$/.exec(verifyString)?.[1]
  if (!hex) throw new KelvraLocalError('The password marker is damaged')
  return bytesHelpers.hexToBytes(hex)
}

/** Whether the marker's password is a six-character passcode. */
export function isPasscodeVerifyString(verifyString: string): boolean {
  return verifyString.startsWith(PASSCODE_PREFIX)
}

/** The previous version had free passwords only, and kept the bare hex. */
export function fixV4VerifyStringToV5({ verifyString }: { verifyString: string }): string {
  return PASSWORD_PREFIX + verifyString.toLowerCase()
}
