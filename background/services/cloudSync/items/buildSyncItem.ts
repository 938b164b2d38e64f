import { sha256 } from '@secret/index'
import type { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { SyncTarget } from '../../../dbs/local/syncItems/SyncTarget'
import { getChangeTime } from './getChangeTime'
import { readPayload } from './readSyncPayload'
import { syncTypes } from './syncTypes'

export const buildRawKey = (dataType: string, identity: string): string => `${dataType} >> ${identity}`

export async function rawKeyToHashKey(rawKey: string): Promise<string> {
  return bytesHelpers.bytesToHex(await sha256(bytesHelpers.utf8ToBytes(rawKey)))
}

/** Nothing for a record that can't be synced. */
export function getRawKey<DataType extends EVudadCloudSyncDataType>(
  target: SyncTarget<DataType>,
): string | undefined {
  const identity = syncTypes[target.dataType].identify(target)
  return identity ? buildRawKey(target.dataType, identity) : undefined
}

/** The item of a record as it is now, not sealed yet. Nothing for a record that can't be synced. */
export async function buildSyncItem<DataType extends EVudadCloudSyncDataType>({
  target,
  rawKey = getRawKey(target),
  dataTime,
  isDeleted = false,
  findReplaced,
}: {
  target: SyncTarget<DataType>
  /** Where older versions of the app look for it, if not under its own. */
  rawKey?: string
  dataTime: number | undefined
  isDeleted?: boolean
  /** By id. What a newer version of the app wrote there beside the known fields stays. */
  findReplaced?: (id: string) => DBCloudSyncItem | undefined
}): Promise<DBCloudSyncItem | undefined> {
  const { dataType } = target
  if (!rawKey) return undefined
  const id = await rawKeyToHashKey(rawKey)
  const replaced = findReplaced?.(id)
  const payload = { ...readPayload(replaced?.rawData), ...syncTypes[dataType].describe(target) }
  return {
    id,
    rawKey,
    rawData: stableStringify({ rawKey, payload, dataType }),
    dataType,
    dataTime: dataTime && getChangeTime({ localTime: dataTime, replacedTime: replaced?.dataTime }),
    isDeleted,
    pwdHash: '',
    localSceneUpdated: true,
    serverUploaded: replaced?.serverUploaded ?? false,
  }
}
