/*
 * Encrypts bytes or hex under a password. Once an empty password is refused, the work goes to the
 * embedded page, if that was asked for and exists, or else to `encryptWithPassword` with the
 * decoded password. Both ways end in bytes, though the page is spoken to in hex.
 */
import { IncorrectPassword } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getWebembedSecretApi } from '../webembed'
import { requirePassword } from './decodePasswordAsync'
import { encryptWithPassword } from './passwordEncryption'

type EncryptAsyncParams = {
  /** Encoded, or as the user typed it. */
  password: string
  /** Texts are hex, here and below. */
  data: Uint8Array | string
  allowRawPassword?: boolean
  useWebembedApi?: boolean
  customSalt?: Uint8Array | string
  customIv?: Uint8Array | string
  customDecodePasswordKey?: string
  iterations?: number
}

export async function encryptAsync({
  password,
  data,
  allowRawPassword,
  useWebembedApi,
  customSalt,
  customIv,
  customDecodePasswordKey,
  iterations,
}: EncryptAsyncParams): Promise<Uint8Array> {
  if (!password) throw new IncorrectPassword()
  const page = useWebembedApi ? getWebembedSecretApi() : undefined
  if (page) {
    const encrypted = await page.encryptAsync({
      password,
      data: bytesHelpers.bytesToHex(data),
      allowRawPassword,
      customIv: customIv && bytesHelpers.bytesToHex(customIv),
      customSalt: customSalt && bytesHelpers.bytesToHex(customSalt),
      iterations,
    })
    return bytesHelpers.hexToBytes(encrypted)
  }
  // `requirePassword` also refuses an encoded text that decodes to nothing, which the check at the
  // top lets through. A salt, IV or count left undefined gets its default further down.
  return encryptWithPassword({
    password: await requirePassword({ password, key: customDecodePasswordKey }),
    data,
    salt: customSalt,
    iv: customIv,
    iterations,
  })
}
