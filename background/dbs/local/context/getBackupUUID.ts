import { generateUUID } from '@shared/helpers/generateUUID'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { getContext } from './getContext'
import { txUpdateContext } from './txContext'

/** Made when it is first asked for. */
export async function getBackupUUID({ db }: { db: LocalDatabase }): Promise<string> {
  const { backupUUID } = await getContext({ db })
  if (backupUUID) return backupUUID
  await db.write((tx) =>
    txUpdateContext({
      tx,
      // Somebody else may have asked at the same time.
      updater: (context) => Object.assign(context, { backupUUID: context.backupUUID || generateUUID() }),
    }),
  )
  return (await getContext({ db })).backupUUID
}
