import { sha256 } from '@secret/index'
import type { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readFields } from '@shared/helpers/readFields'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import { parseStoredJson } from '../../../dbs/local/storage/parseStoredJson'
import type { SyncTarget } from '../../../dbs/local/syncItems/SyncTarget'
import { syncTypes } from './syncTypes'

export const buildRawKey = (dataType: string, identity: string): string => `${dataType} >> ${identity}`

export async function rawKeyToHashKey(rawKey: string): Promise<string> {
  return bytesHelpers.bytesToHex(await sha256(bytesHelpers.utf8ToBytes(rawKey)))
}

/** The item of a record as it is now, not sealed yet. Nothing for a record that can't be synced. */
export async function buildSyncItem<DataType extends EVudadCloudSyncDataType>({
  target,
  dataTime,
  isDeleted = false,
  storedRawData,
}: {
  target: SyncTarget<DataType>
  dataTime: number | undefined
  isDeleted?: boolean
  /** Of the item that is replaced: what a newer version of the app wrote there beside the known fields stays. */
  storedRawData?: string
}): Promise<DBCloudSyncItem | undefined> {
  const { dataType } = target
  const identity = syncTypes[dataType].identify(target)
  if (!identity) return undefined
  const rawKey = buildRawKey(dataType, identity)
  const payload = { ...readPayload(storedRawData), ...syncTypes[dataType].describe(target) }
  return {
    id: await rawKeyToHashKey(rawKey),
    rawKey,
    rawData: stableStringify({ rawKey, payload, dataType }),
    dataType,
    dataTime,
    isDeleted,
    pwdHash: '',
    localSceneUpdated: true,
    serverUploaded: false,
  }
}

const readPayload = (rawData: string | undefined) =>
  readFields(readFields(parseStoredJson<unknown>(rawData)).payload)
