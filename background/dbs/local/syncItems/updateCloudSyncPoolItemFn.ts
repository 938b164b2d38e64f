import { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME } from '@shared/constants/cloudSync'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'

/** Merges a version of an item into the stored one. Under one master password an older version changes nothing. */
export function updateCloudSyncPoolItemFn({
  item,
  updateItem,
}: {
  item: DBCloudSyncItem
  updateItem: DBCloudSyncItem
}): DBCloudSyncItem {
  // A change that was made while the password was forgotten is sealed later, and mustn't get lost until then.
  const isComparable = !item.pwdHash || !updateItem.pwdHash || item.pwdHash === updateItem.pwdHash
  if (isComparable && rankTime(updateItem) < rankTime(item)) return item
  const { rawData, data, isDeleted, localSceneUpdated, serverUploaded, pwdHash, changedAt } = updateItem
  const keptTime = item.dataTime === VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME ? undefined : item.dataTime
  return Object.assign(item, {
    rawData,
    data,
    isDeleted,
    localSceneUpdated,
    serverUploaded,
    pwdHash,
    changedAt,
    dataTime: updateItem.dataTime ?? keptTime,
  })
}

/** What was there before the sync has no time: it loses against every change, but not against a default. */
export const rankTime = ({ dataTime = 0, changedAt = dataTime }: DBCloudSyncItem): number =>
  changedAt === VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME ? -1 : changedAt
