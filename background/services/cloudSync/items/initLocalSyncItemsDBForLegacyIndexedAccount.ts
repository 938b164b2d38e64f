import type { BackgroundApi } from '@background/api/BackgroundApi'

/** Wallets of one phrase take their accounts' names from these items, also while nothing is synced. */
export async function initLocalSyncItemsDBForLegacyIndexedAccount({
  backgroundApi: { localDb, serviceVudadCloudSync },
}: {
  backgroundApi: BackgroundApi
}): Promise<void> {
  const items = await serviceVudadCloudSync.syncManagers.indexedAccount.buildInitItems()
  await localDb.addAndUpdateSyncItems({
    // A default has nothing to say to other wallets.
    items: items.filter(({ dataTime }) => !dataTime),
    skipUpdate: true,
    skipUploadToServer: true,
  })
}
