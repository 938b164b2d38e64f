/*
 * Clears the browser's data through the discovery service, the connected sites in the local
 * database, and what the change history and the sync items hold of bookmarks. The cache is cleared
 * only where the platform supports it; elsewhere that step is passed over.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { platform } from '@platform/index'
import { EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { eraseSyncItems } from './eraseSyncItems'

export async function clearDiscoveryPageData(backgroundApi: BackgroundApi): Promise<void> {
  const { localDb, serviceDiscovery, simpleDb } = backgroundApi
  await serviceDiscovery.clearDiscoveryPageData()
  if (await platform.siteData.isSupported()) await serviceDiscovery.clearCache()
  await localDb.removeAllConnectedSite()
  await simpleDb.changeHistory.forgetChanges({ entityTypes: [EChangeHistoryEntityType.BrowserBookmark] })
  await eraseSyncItems(backgroundApi, EVudadCloudSyncDataType.BrowserBookmark)
}
