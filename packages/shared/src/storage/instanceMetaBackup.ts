import { platformEnv } from '@shared/platformEnv/platformEnv'
import { EDesktopStoreKeys } from './EDesktopStoreKeys'

export const INSTANCE_META_BACKUP_KEY = EDesktopStoreKeys.AppInstanceMetaBackup

/** Browser builds keep the instance's record outside of the database, which a browser may clear. A phone has no need. */
export function createInstanceMetaBackup({ storage }: { storage: Storage | undefined }) {
  return {
    backupInstanceMeta: async (meta: object): Promise<void> => {
      try {
        storage?.setItem(INSTANCE_META_BACKUP_KEY, JSON.stringify(meta))
      } catch {
        // The next backup tries again.
      }
    },
    getBackupedInstanceMeta: async (): Promise<unknown> => {
      try {
        return JSON.parse(storage?.getItem(INSTANCE_META_BACKUP_KEY) ?? 'null') ?? undefined
      } catch {
        return undefined
      }
    },
  }
}

export const instanceMetaBackup = createInstanceMetaBackup({
  storage: platformEnv.isRuntimeBrowser ? globalThis.localStorage : undefined,
})
