import { errorHelpers } from '@shared/errors/errorHelpers'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { hasWallets, isUnused } from './accountBucket'

/** `madeAt`: the time of the copy, in milliseconds. */
export type LostWallets = { madeAt: number }

/** A reset and a removal reach the copy, too: what it alone still has was lost. */
export async function findLostWallets({
  localDb,
}: Pick<BackgroundApi, 'localDb'>): Promise<LostWallets | undefined> {
  if (!(await mayBeReplaced({ localDb })) || !(await localDb.hasBackup())) return undefined
  return localDb.withBackup((backup) => {
    const [made] = backup.getAll({ store: 'Backup' })
    return made && hasWallets(backup) ? { madeAt: made.madeAt } : undefined
  })
}

/** An unused database, or one that is broken. */
export async function mayBeReplaced({ localDb }: Pick<BackgroundApi, 'localDb'>): Promise<boolean> {
  try {
    return isUnused(await localDb.ready)
  } catch (error) {
    // The others are intact: another tab has it, or a newer app made it.
    const { code } = errorHelpers.toPlainErrorObject(error)
    return code !== 'inUse' && code !== 'takenOver' && code !== 'newerVersion'
  }
}
