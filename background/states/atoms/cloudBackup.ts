import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export const { target: cloudBackupPersistAtom, use: useCloudBackupPersistAtom } = globalAtom({
  name: EAtomNames.cloudBackupPersistAtom,
  initialValue: {
    isEnabled: false,
    isInProgress: false,
    isFirstEnabled: true,
    isFirstDisabled: true,
    /** Something has changed since the last one. */
    isDue: false,
    /** Backups until then may have wallets that this phone lost. They are never pruned. By the drive's time. */
    keptUntil: 0,
    /** Something was lost since the drive was last asked which backups there are. */
    hasLost: false,
  },
  persist: true,
})

export const { target: cloudBackupStatusAtom, use: useCloudBackupStatusAtom } = globalAtom<{
  supportCloudBackup: boolean
  cloudBackupProviderName: string
  cloudBackupProviderIcon: string
  cloudBackupProviderInfo: { displayName: string; displayNameI18nKey?: string } | undefined
}>({
  name: EAtomNames.cloudBackupStatusAtom,
  initialValue: {
    supportCloudBackup: false,
    cloudBackupProviderName: 'CloudDrive',
    cloudBackupProviderIcon: 'CloudOutline',
    cloudBackupProviderInfo: undefined,
  },
})

/** While a backup or a restore runs, its page can't be left. */
export const { target: cloudBackupExitPreventAtom, use: useCloudBackupExitPreventAtom } = globalAtom({
  name: EAtomNames.cloudBackupExitPreventAtom,
  initialValue: { shouldPreventExit: false },
})

/** Raised to make the list of backups load again. */
export const { target: onboardingCloudBackupListRefreshAtom, use: useOnboardingCloudBackupListRefreshAtom } =
  globalAtom({ name: EAtomNames.onboardingCloudBackupListRefreshAtom, initialValue: 0 })

export const { target: vudadCloudSyncPersistAtom, use: useVudadCloudSyncPersistAtom } = globalAtom<{
  isCloudSyncEnabled: boolean
  /** Who was the last to turn it on. */
  memberId?: string
  /** When this device last agreed with the server, in milliseconds. */
  lastSyncTime?: number
  /** How far the server's clock is ahead, in milliseconds. */
  clockOffset?: number
}>({
  name: EAtomNames.vudadCloudSyncPersistAtom,
  initialValue: { isCloudSyncEnabled: false },
  persist: true,
})

export const { target: vudadCloudSyncStatusAtom, use: useVudadCloudSyncStatusAtom } = globalAtom<{
  isSyncing: boolean
  /** Why the last sync failed, to be shown. */
  error?: string
}>({
  name: EAtomNames.vudadCloudSyncStatusAtom,
  initialValue: { isSyncing: false },
})
