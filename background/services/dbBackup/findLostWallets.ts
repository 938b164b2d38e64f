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

/** Another tab has it, a newer app made it, or opening it needs more space than is left. */
const intactCodes = ['inUse', 'takenOver', 'newerVersion', 'storageFull']

/** An unused database, or one that is broken. */
export async function mayBeReplaced({ localDb }: Pick<BackgroundApi, 'localDb'>): Promise<boolean> {
  try {
    return isUnused(await localDb.ready)
  } catch (error) {
    const { code } = errorHelpers.toPlainErrorObject(error)
    return !intactCodes.includes(String(code))
  }
}
