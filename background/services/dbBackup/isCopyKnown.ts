import { appStorage } from '@shared/storage/appStorage'
import { EAppSyncStorageKeys } from '@shared/storage/EAppSyncStorageKeys'
import type { BackgroundApi } from '@background/api/BackgroundApi'

/** Reading the copy takes its time, and nearly always the database knows of it: then it has lost nothing since. */
export async function isCopyKnown({ simpleDb }: Pick<BackgroundApi, 'simpleDb'>): Promise<boolean> {
  const { lastDBBackupTime } = (await simpleDb.appStatus.getRawData()) ?? {}
  const copiedAt = appStorage.syncStorage.getNumber(EAppSyncStorageKeys.wallets_copied_at)
  return copiedAt !== undefined && copiedAt === lastDBBackupTime
}
