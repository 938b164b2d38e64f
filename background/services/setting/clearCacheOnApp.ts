/*
 * Clears stored data by category. The table pairs each name with the function that clears it, and
 * `clearCacheOnApp` walks it from top to bottom. A new row is enough for a new option, since
 * `ClearCacheOptions` takes its keys from the table.
 */
import type { BackgroundApi } from '../../api/BackgroundApi'
import { clearBrowserRecords } from '../discovery/clearBrowserRecords'

type Clear = (backgroundApi: BackgroundApi) => Promise<void>

/** In the order in which they are cleared. */
const categories = [
  [
    'tokenAndNFT',
    async ({ simpleDb }) => {
      await simpleDb.localTokens.clearRawData()
      await simpleDb.localNFTs.clearRawData()
    },
  ],
  [
    'transactionHistory',
    async ({ simpleDb }) => {
      await simpleDb.localHistory.clearLocalHistoryConfirmedTxs()
      await simpleDb.addressInfo.clearRawData()
    },
  ],
  ['swapHistory', ({ serviceSwap }) => serviceSwap.cleanSwapHistoryItems()],
  ['browserCache', ({ serviceDiscovery }) => serviceDiscovery.clearCache()],
  [
    'appUpdateCache',
    async ({ serviceAppUpdate, simpleDb }) => {
      await serviceAppUpdate.clearCache()
      await simpleDb.ipTable.clearRawData()
    },
  ],
  ['browserHistory', clearBrowserRecords],
  ['connectSites', ({ serviceDApp }) => serviceDApp.disconnectAllWebsites()],
  ['signatureRecord', ({ serviceSignature }) => serviceSignature.deleteAllSignatureRecords()],
  [
    'customToken',
    async ({ serviceVudadCloudSync, simpleDb }) => {
      await simpleDb.customTokens.clearRawData()
      // Comes after the clearing, so that the sync isn't told of cleared records when clearing
      // them has failed.
      await serviceVudadCloudSync.syncManagers.customToken.forgetClearedRecords()
    },
  ],
  [
    'customRpc',
    async ({ serviceNetwork, serviceVudadCloudSync, simpleDb }) => {
      await simpleDb.customRpc.clearRawData()
      await serviceVudadCloudSync.syncManagers.customRpc.forgetClearedRecords()
      // The service's cache of networks goes last, once the stored records it could otherwise
      // outlive are gone.
      serviceNetwork.clearAllNetworksCache()
    },
  ],
  [
    'serverNetworks',
    async ({ serviceNetwork, simpleDb }) => {
      await simpleDb.serverNetwork.clearRawData()
      await simpleDb.recentNetworks.clearRawData()
      serviceNetwork.clearAllNetworksCache()
    },
  ],
] as const satisfies readonly (readonly [string, Clear])[]

export type ClearCacheOptions = Partial<Record<(typeof categories)[number][0], boolean>>

export async function clearCacheOnApp({
  backgroundApi,
  options,
}: {
  backgroundApi: BackgroundApi
  options: ClearCacheOptions
}): Promise<void> {
  for (const [category, clear] of categories) {
    // One at a time, and nothing is rolled back: if `browserCache` rejects, a chosen `swapHistory`
    // is already cleared, while `connectSites` is left untouched. Missing and false options are
    // both skipped.
    if (options[category]) await clear(backgroundApi)
  }
}
