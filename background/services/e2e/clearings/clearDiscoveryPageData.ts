/*
 * Clears the browser's data through the discovery service, then the connected sites, and last the
 * former titles and sync items of bookmarks, which are kept apart from the bookmarks themselves.
 * The site cache is touched only where the platform says that it can be.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { platform } from '@platform/index'
import { EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { eraseSyncItems } from './eraseSyncItems'
import { forgetFormerNames } from './forgetFormerNames'

export async function clearDiscoveryPageData(backgroundApi: BackgroundApi): Promise<void> {
  const { localDb, serviceDiscovery } = backgroundApi
  await serviceDiscovery.clearDiscoveryPageData()
  if (await platform.siteData.isSupported()) await serviceDiscovery.clearCache()
  await localDb.removeAllConnectedSite()
  await forgetFormerNames(backgroundApi, EChangeHistoryEntityType.BrowserBookmark)
  await eraseSyncItems(backgroundApi, EVudadCloudSyncDataType.BrowserBookmark)
}
