/*
 * Opens bytes that were encrypted under a password. An empty password is refused at once. If the
 * caller asks for the embedded page and there is one, the data goes there and back as hex, with
 * the password as it was given. Otherwise the password is decoded here, and `decryptWithPassword`
 * finds the key and reads the data.
 */
import { IncorrectPassword } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { getWebembedSecretApi } from '../webembed'
import { requirePassword } from './decodePasswordAsync'
import { decryptWithPassword } from './passwordEncryption'

type DecryptAsyncParams = {
  /** Encoded, or as the user typed it. */
  password: string
  /** What `encryptAsync` gave, as bytes or hex. */
  data: Uint8Array | string
  allowRawPassword?: boolean
  ignoreLogger?: boolean
  useWebembedApi?: boolean
  iterations?: number
}

export async function decryptAsync({
  password,
  data,
  allowRawPassword,
  ignoreLogger,
  useWebembedApi,
  iterations,
}: DecryptAsyncParams): Promise<Uint8Array> {
  if (!password) throw new IncorrectPassword()
  const page = useWebembedApi ? getWebembedSecretApi() : undefined
  if (page) {
    const hex = bytesHelpers.bytesToHex(data)
    return bytesHelpers.hexToBytes(
      await page.decryptAsync({ password, data: hex, allowRawPassword, ignoreLogger, iterations }),
    )
  }
  const perf = ignoreLogger ? undefined : defaultLogger.account.secretPerf
  perf?.decodePassword()
  // Muted, since decoding an encoded password runs `decryptWithPassword` too, and its key and AES
  // steps would be logged as if they were this decryption's.
  const plainPassword = await requirePassword({ password, ignoreLogger: true })
  perf?.decodePasswordDone()
  const { plain } = await decryptWithPassword({
    password: plainPassword,
    data: bytesHelpers.toBuffer(data),
    iterations,
    ignoreLogger,
  })
  return plain
}
