/*
 * Keeps the state of a migration in two atoms, split by how long it must last: the course of a run
 * ends with the process, the other is stored.
 */
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/** The move of data from the previous major version. */
export const { target: v4migrationAtom, use: useV4migrationAtom } = globalAtom<{
  progress: number
  /** By item id. */
  backedUpMark: Record<string, true>
  isProcessing: boolean
  isMigrationModalOpen: boolean
}>({
  name: EAtomNames.v4migrationAtom,
  initialValue: { progress: 0, backedUpMark: {}, isProcessing: false, isMigrationModalOpen: false },
})

/**
 * Stored, as otherwise the count would begin at 0 with each start of the app and both flags would
 * be forgotten.
 */
export const { target: v4migrationPersistAtom, use: useV4migrationPersistAtom } = globalAtom({
  name: EAtomNames.v4migrationPersistAtom,
  initialValue: {
    v4migrationAutoStartDisabled: false,
    v4migrationAutoStartCount: 0,
    downgradeWarningConfirmed: false,
  },
  persist: true,
})
