import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EIndexedDBBucketNames } from '@background/dbs/local/records/EIndexedDBBucketNames'
import { accountHelpers } from '@shared/accounts/accountHelpers'

/** As before the first completion, so that the next one makes everything anew. */
export async function clearAllWalletHashAndXfp({
  backgroundApi: { localDb, simpleDb },
}: {
  backgroundApi: BackgroundApi
}): Promise<void> {
  await simpleDb.appStatus.setRawData((status) => ({
    ...status,
    allHdWalletsHashAndXfpGenerated: false,
    allQrWalletsXfpGenerated: false,
  }))
  await localDb.withTransaction(EIndexedDBBucketNames.account, (tx) => {
    for (const wallet of tx.getAll({ store: 'Wallet' })) {
      const { id: walletId, xfp = '' } = wallet
      if (accountHelpers.isOthersWallet({ walletId })) continue
      wallet.hash = undefined
      // Only the device itself could tell this part again.
      wallet.xfp = accountHelpers.isQrWallet({ walletId }) ? accountHelpers.getShortXfp({ xfp }) : undefined
    }
  })
}
