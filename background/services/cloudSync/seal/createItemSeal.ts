import { createSyncCipher } from '@secret/index'
import type { SyncCipher } from '@secret/index'
import { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME } from '@shared/constants/cloudSync'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { readFields } from '@shared/helpers/readFields'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import type { CloudSyncCredential } from '../../../dbs/local/syncItems/RecordSyncManager'
import { buildRawKey, rawKeyToHashKey } from '../items/buildSyncItem'
import { syncTypes } from '../items/syncTypes'
import { joinTexts } from './securityPassword'

/** What the server gives to items without one. */
const firstUndatedTime = VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME + 1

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
      const { rawData, dataTime, changedAt, isDeleted } = item
      if (!rawData) return item
      const content = { ...readFields(JSON.parse(rawData)), dataTime, changedAt, isDeleted }
      return { ...item, data: await cipher.encrypt(stableStringify(content)), pwdHash: masterPasswordUUID }
    },

    /** Nothing for an item that isn't sealed under this credential. */
    async writeServerItem(item: DBCloudSyncItem): Promise<ServerSyncItem | undefined> {
      const { dataType, data, dataTime: dataTimestamp, isDeleted, pwdHash } = item
      if (!data || pwdHash !== masterPasswordUUID) return undefined
      return { key: await getServerKey(item), dataType, data, dataTimestamp, isDeleted, pwdHash }
    },

    /**
     * Whether somebody who has the login alone wrote over `own`: what can't be decrypted at all, or was sealed for another
     * place or time. All else may be a newer version's, and stays.
     */
    async checkIsForged({
      serverItem,
      own,
    }: {
      serverItem: ServerSyncItem
      own: DBCloudSyncItem
    }): Promise<boolean> {
      const { data, pwdHash } = serverItem
      if (pwdHash !== masterPasswordUUID) return false
      const canDecrypt = await cipher.decrypt(data).then(
        () => true,
        () => false,
      )
      if (!canDecrypt) return true
      const sealed = await open(cipher, data)
      const { rawKey, dataTime, isDeleted } = sealed ?? {}
      if (!sealed || typeof rawKey !== 'string') return false
      if (typeof dataTime !== 'number' || typeof isDeleted !== 'boolean') return false
      return rawKey !== own.rawKey || !isAsSealed({ serverItem, sealed })
    },

    /**
     * Nothing for what can't be opened, was moved to another key, dated later, deleted or brought back by others, or
     * belongs to a newer version of the app.
     */
    async readServerItem(serverItem: ServerSyncItem): Promise<DBCloudSyncItem | undefined> {
      const { key, data, dataTimestamp, isDeleted } = serverItem
      const dataType = Object.values(EVudadCloudSyncDataType).find((type) => type === serverItem.dataType)
      if (!dataType || (isDeleted && !syncTypes[dataType].isListEntry)) return undefined
      const opened = await open(cipher, data)
      if (!opened || !isAsSealed({ serverItem, sealed: opened })) return undefined
      const { rawData, rawKey, changedAt } = opened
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
        changedAt: typeof changedAt === 'number' ? changedAt : undefined,
        isDeleted,
        pwdHash: masterPasswordUUID,
        localSceneUpdated: false,
        serverUploaded: false,
      }
    },
  }
}

type Sealed = { rawData: string } & Record<'rawKey' | 'dataTime' | 'changedAt' | 'isDeleted', unknown>

async function open(cipher: SyncCipher, data: string): Promise<Sealed | undefined> {
  try {
    const { dataTime, changedAt, isDeleted, ...content } = readFields(JSON.parse(await cipher.decrypt(data)))
    return { rawData: stableStringify(content), rawKey: content.rawKey, dataTime, changedAt, isDeleted }
  } catch {
    return undefined
  }
}

/**
 * The server may date an item earlier, and that is all. Otherwise whoever has the login alone could empty the member's
 * lists, or bring back a recipient's former address, and the next payment would go there.
 */
function isAsSealed({
  serverItem: { dataTimestamp = 0, isDeleted },
  sealed: { dataTime = firstUndatedTime, isDeleted: wasDeleted },
}: {
  serverItem: ServerSyncItem
  sealed: Sealed
}): boolean {
  return typeof dataTime === 'number' && dataTimestamp <= dataTime && isDeleted === wasDeleted
}
