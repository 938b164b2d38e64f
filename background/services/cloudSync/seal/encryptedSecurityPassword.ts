/*
 * Encrypts and decrypts the security password, once for the device and once for the server. Each
 * side joins its own fixed prefix and key parts into one text and uses that as the raw password of
 * the cipher; the stored result is a label, the splitter and the encrypted text. Both decrypting
 * functions go through one helper that accepts only a text of the right shape, so a wrong key ends
 * in an error and not in garbage. On the server side, that error becomes the one about the master
 * password.
 */
import { decryptStringAsync, encryptStringAsync } from '@secret/index'
import { IncorrectMasterPassword, IncorrectPassword } from '@shared/errors'
import { isSecurityPassword, joinTexts } from './securityPassword'
import type { Member } from './securityPassword'

const SECURITY_PASSWORD_LOCAL_KEY_PREFIX = '2C9F04E8-D63A-4B15-9E7C-A81F5D2B036E'
const SECURITY_PASSWORD_SERVER_KEY_PREFIX = 'F4A03B6C-9E1D-4287-B3C5-6D8E0A1F7B52'

const ENCRYPTED_SECURITY_PASSWORD_SPLITTER = '@'
const localPrefix = `L_SP_R1${ENCRYPTED_SECURITY_PASSWORD_SPLITTER}`
const serverPrefix = `S_SP_R1${ENCRYPTED_SECURITY_PASSWORD_SPLITTER}`

/** Opens what is kept on the device. The passcode is plain text. */
type LocalKeyParts = Member & { localPasscode: string; instanceId: string; masterPasswordUUID: string }

/** Opens what is kept at the server. The master password is plain text. */
export type ServerKeyParts = Member & {
  masterPassword: string
  masterPasswordUUID: string
  masterPasswordHash: string
}

/**
 * Encrypting and decrypting both build their key here, so a change to the parts or to their order
 * makes texts that are already stored unreadable.
 */
export const buildSecurityPasswordEncryptKey = (parts: LocalKeyParts): string =>
  joinTexts(
    SECURITY_PASSWORD_LOCAL_KEY_PREFIX,
    parts.localPasscode,
    parts.instanceId,
    '',
    parts.masterPasswordUUID,
    parts.accountSalt,
    parts.vudadUserId,
  )

export const buildSecurityPasswordForServerEncryptKey = (parts: ServerKeyParts): string =>
  joinTexts(
    SECURITY_PASSWORD_SERVER_KEY_PREFIX,
    parts.masterPassword,
    parts.masterPasswordUUID,
    parts.masterPasswordHash,
    parts.accountSalt,
    parts.vudadUserId,
  )

export const encryptSecurityPassword = async ({
  securityPassword,
  ...parts
}: LocalKeyParts & { securityPassword: string }): Promise<string> =>
  localPrefix + (await encrypt(securityPassword, buildSecurityPasswordEncryptKey(parts)))

export const decryptSecurityPassword = ({
  securityPasswordEncrypted,
  ...parts
}: LocalKeyParts & { securityPasswordEncrypted: string }): Promise<string> =>
  decrypt(securityPasswordEncrypted, buildSecurityPasswordEncryptKey(parts))

export const encryptSecurityPasswordForServer = async ({
  securityPassword,
  ...parts
}: ServerKeyParts & { securityPassword: string }): Promise<string> =>
  serverPrefix + (await encrypt(securityPassword, buildSecurityPasswordForServerEncryptKey(parts)))

/** Whether any password could open it: with salt and IV, there are 64 bytes at least. */
export const isSealedForServer = (text: string): boolean => /@(?:[\da-f]{2}){64,}$/i.test(text)

export async function decryptSecurityPasswordForServer({
  encryptedSecurityPasswordForServer,
  ...parts
}: ServerKeyParts & { encryptedSecurityPasswordForServer: string }): Promise<string> {
  try {
    // The await matters: a promise returned as it is would reject outside this try, and the caller
    // would get the general error.
    return await decrypt(encryptedSecurityPasswordForServer, buildSecurityPasswordForServerEncryptKey(parts))
  } catch (error) {
    throw error instanceof IncorrectPassword ? new IncorrectMasterPassword() : error
  }
}

const encrypt = (text: string, password: string) =>
  encryptStringAsync({ password, data: text, dataEncoding: 'utf8', allowRawPassword: true })

const decrypt = async (encrypted: string, password: string) => {
  // Keeps what follows the label: 'S_SP_R1@ab12' gives 'ab12', and a text without a splitter gives
  // an empty one.
  const text = await decryptStringAsync({
    password,
    data: encrypted.split(ENCRYPTED_SECURITY_PASSWORD_SPLITTER)[1] ?? '',
    resultEncoding: 'utf8',
    allowRawPassword: true,
  })
  // One wrong password in 256 finds something, too.
  if (!isSecurityPassword(text)) throw new IncorrectPassword()
  return text
}
