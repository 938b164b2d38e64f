import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'

/** They describe in plain text what was erased. A member's other devices still have it, and their sync brings it back. */
export async function eraseSyncItems(
  { localDb }: BackgroundApi,
  ...dataTypes: EVudadCloudSyncDataType[]
): Promise<void> {
  const { syncItems } = await localDb.getAllSyncItems()
  const erased = syncItems.filter(({ dataType }) => dataTypes.includes(dataType))
  await localDb.removeCloudSyncPoolItems({ keys: erased.map(({ id }) => id) })
}
