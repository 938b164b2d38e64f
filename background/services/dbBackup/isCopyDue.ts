import type { BackgroundApi } from '@background/api/BackgroundApi'

/** Secrets or their password have changed, and no copy could be made since. */
export const isCopyDue = async ({ simpleDb }: Pick<BackgroundApi, 'simpleDb'>): Promise<boolean> =>
  (await simpleDb.appStatus.getRawData())?.lastDBBackupTime === undefined
