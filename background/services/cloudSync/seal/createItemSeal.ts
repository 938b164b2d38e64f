import { createSyncCipher } from '@secret/index'
import type { SyncCipher } from '@secret/index'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { readFields } from '@shared/helpers/readFields'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import type { CloudSyncCredential } from '../../../dbs/local/syncItems/RecordSyncManager'
import { buildRawKey, rawKeyToHashKey } from '../items/buildSyncItem'
import { syncTypes } from '../items/syncTypes'
import { joinTexts } from './securityPassword'

export type ItemSeal = Awaited<ReturnType<typeof createItemSeal>>

/** Whoever knows the account opens the lock. Only the master password opens the secret in it. */
export const getLockStaticSyncCredential = ({
  masterPasswordUUID,
  vudadAccountSalt,
}: CloudSyncCredential): CloudSyncCredential => ({
  masterPasswordUUID,
  vudadAccountSalt,
  securityPasswordR1: joinTexts('lock', vudadAccountSalt, masterPasswordUUID),
})

/** The border between the device's items and the server's. To be kept as long as the credential is. */
export async function createItemSeal({
  masterPasswordUUID,
  securityPasswordR1,
  vudadAccountSalt,
}: CloudSyncCredential) {
  const cipher = await createSyncCipher({ secret: securityPasswordR1, salt: vudadAccountSalt })

  /** An item's id is a plain hash. Out of it, anybody could find whom the user pays by trying addresses. */
  const getServerKey = ({ id, dataType }: Pick<DBCloudSyncItem, 'id' | 'dataType'>): Promise<string> =>
    dataType === EVudadCloudSyncDataType.Lock ? Promise.resolve(id) : cipher.hideName(id)

  return {
    getServerKey,

    /** An item without content stays without a body, and may not be sent. */
    async sealItem(item: DBCloudSyncItem): Promise<DBCloudSyncItem> {
      if (!item.rawData) return item
      return { ...item, data: await cipher.encrypt(item.rawData), pwdHash: masterPasswordUUID }
    },

    /** Nothing for an item that isn't sealed under this credential. */
    async writeServerItem(item: DBCloudSyncItem): Promise<ServerSyncItem | undefined> {
      const { dataType, data, dataTime: dataTimestamp, isDeleted, pwdHash } = item
      if (!data || pwdHash !== masterPasswordUUID) return undefined
      return { key: await getServerKey(item), dataType, data, dataTimestamp, isDeleted, pwdHash }
    },

    /** Nothing for what can't be opened, was moved to another key, or belongs to a newer version of the app. */
    async readServerItem(serverItem: ServerSyncItem): Promise<DBCloudSyncItem | undefined> {
      const { key, data, dataTimestamp, isDeleted } = serverItem
      const dataType = Object.values(EVudadCloudSyncDataType).find((type) => type === serverItem.dataType)
      if (!dataType || (isDeleted && !syncTypes[dataType].isListEntry)) return undefined
      const { rawData, rawKey } = (await open(cipher, data)) ?? {}
      if (typeof rawKey !== 'string' || !rawKey.startsWith(buildRawKey(dataType, ''))) return undefined
      const id = await rawKeyToHashKey(rawKey)
      if ((await getServerKey({ id, dataType })) !== key) return undefined
      return {
        id,
        rawKey,
        rawData,
        dataType,
        data,
        dataTime: dataTimestamp,
        isDeleted,
        pwdHash: masterPasswordUUID,
        localSceneUpdated: false,
        serverUploaded: false,
      }
    },
  }
}

async function open(cipher: SyncCipher, data: string) {
  try {
    const rawData = await cipher.decrypt(data)
    const content: unknown = JSON.parse(rawData)
    return { rawData, rawKey: readFields(content).rawKey }
  } catch {
    return undefined
  }
}
