import { decodeSensitiveTextAsync } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'
import type { BackgroundApi } from '@background/api/BackgroundApi'

/** What is synced is encrypted under a secret that the password opens, so another password means another start. */
export async function restartCloudSync({
  backgroundApi: { serviceVudadCloudSync },
  previousPassword,
  password,
}: {
  backgroundApi: BackgroundApi
  previousPassword: EncodedSensitiveText | undefined
  password: EncodedSensitiveText
}): Promise<void> {
  const [previousText, text] = await Promise.all([
    previousPassword && decodeSensitiveTextAsync({ encodedText: previousPassword }),
    decodeSensitiveTextAsync({ encodedText: password }),
  ])
  if (!text || text === previousText) return
  await serviceVudadCloudSync.clearCachedSyncCredential()
  await serviceVudadCloudSync.startServerSyncFlowSilently({ callerName: 'setCachedPassword' })
}
