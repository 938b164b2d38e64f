import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'

/** Merges a version of an item into the stored one. Under one master password an older version changes nothing. */
export function updateCloudSyncPoolItemFn({
  item,
  updateItem,
}: {
  item: DBCloudSyncItem
  updateItem: DBCloudSyncItem
}): DBCloudSyncItem {
  if (item.pwdHash === updateItem.pwdHash && !isAsNew({ item, updateItem })) return item
  const { rawData, data, isDeleted, localSceneUpdated, serverUploaded, pwdHash } = updateItem
  const dataTime = updateItem.dataTime ?? item.dataTime
  return Object.assign(item, {
    rawData,
    data,
    isDeleted,
    localSceneUpdated,
    serverUploaded,
    pwdHash,
    dataTime,
  })
}

function isAsNew({ item, updateItem }: { item: DBCloudSyncItem; updateItem: DBCloudSyncItem }): boolean {
  if (!item.dataTime) return item.dataTime === undefined
  return Boolean(updateItem.dataTime && updateItem.dataTime >= item.dataTime)
}
