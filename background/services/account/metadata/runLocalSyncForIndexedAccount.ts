import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { canSyncWithoutServer } from './canSyncWithoutServer'

/** A wallet whose seed has just become known gets the names that its accounts have elsewhere. Never rejects. */
export const runLocalSyncForIndexedAccount = ({
  backgroundApi: { serviceVudadCloudSync },
}: {
  backgroundApi: BackgroundApi
}): Promise<void> =>
  runAndLogFailure('Account names could not be synced', async () => {
    await serviceVudadCloudSync.initLocalSyncItemsDBForLegacyIndexedAccount()
    const { items } = await serviceVudadCloudSync.getAllLocalSyncItems()
    await serviceVudadCloudSync.syncToSceneWithLocalSyncItems({
      items: items.filter(({ dataType }) => canSyncWithoutServer(dataType)),
      syncCredential: undefined,
      forceSync: true,
    })
  })
