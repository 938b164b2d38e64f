import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { decryptStringAsync, encryptAsync } from '@secret/index'
import { settingsPersistAtom } from '@background/states/atoms'

/** The id is random, so stretching it would add nothing. */
const getKey = async () => {
  const { instanceId } = await settingsPersistAtom.get()
  return { password: instanceId, allowRawPassword: true, iterations: 1 }
}

/** For texts that only this installation is to read, without the user's password. */
export async function encryptByInstanceId(text: string): Promise<string> {
  const data = bytesHelpers.utf8ToBytes(text)
  return bytesHelpers.bytesToHex(await encryptAsync({ ...(await getKey()), data }))
}

export async function decryptByInstanceId(text: string): Promise<string> {
  return decryptStringAsync({ ...(await getKey()), data: text, resultEncoding: 'utf8' })
}
