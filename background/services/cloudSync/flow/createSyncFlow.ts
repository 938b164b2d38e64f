import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { vudadCloudSyncPersistAtom, vudadCloudSyncStatusAtom } from '@background/states/atoms'
import {
  KelvraErrorVudadLoginInvalidToken,
  KelvraErrorVudadMasterPasswordInvalid,
  KelvraLocalError,
} from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { debounce } from '@shared/helpers/debounce'
import { Semaphore } from '@shared/helpers/Semaphore'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import { buildLockItem } from '../items/lockItem'
import { syncToSceneByAllPendingItems } from './applyItems'
import type { createSyncKeys, SyncKeys } from './createSyncKeys'
import { exchangeItems, sealItems, sendItems, takeOverOldDeletions } from './exchangeItems'

type NewMasterPassword = {
  encryptedSecurityPasswordR1ForServer: string
  /** How the server named the master password before: another device may have set one meanwhile. */
  expectedPwdHash: string
}

type Items = { localItems: DBCloudSyncItem[] }

/** Typing a name or sorting a list changes the same items again and again. */
const uploadDelayMs = 1000
const retryDelayMs = getTimeDurationMs({ seconds: 30 })

/** When the device talks to the server: one exchange at a time, or late answers would undo what newer ones brought. */
export function createSyncFlow({
  backgroundApi,
  syncKeys,
}: {
  backgroundApi: BackgroundApi
  syncKeys: ReturnType<typeof createSyncKeys>
}) {
  const { localDb } = backgroundApi
  const turns = new Semaphore()
  /** By id: they are read when they go out. */
  const changed = new Set<string>()
  let nextSync: Promise<boolean> | undefined
  const created: DBCloudSyncItem[] = []
  let nextCheck: Promise<boolean> | undefined

  /** False when nothing can be sent or read just now. */
  async function exchange(run: (keys: SyncKeys) => Promise<void>): Promise<boolean> {
    if (!(await backgroundApi.serviceVudadCloudSync.isCloudSyncIsAvailable())) return false
    const keys = await syncKeys.get()
    if (!keys) return false
    await vudadCloudSyncStatusAtom.set({ isSyncing: true })
    try {
      await run(keys)
      await vudadCloudSyncPersistAtom.set((sync) => ({ ...sync, lastSyncTime: Date.now() }))
      await vudadCloudSyncStatusAtom.set({ isSyncing: false })
      return true
    } catch (error) {
      await vudadCloudSyncStatusAtom.set({ isSyncing: false, error: getErrorText(error) })
      await runAndLogFailure('A refused sync could not be ended', () => heedFailure({ error, keys }))
      throw error
    }
  }

  async function heedFailure({ error, keys }: { error: unknown; keys: SyncKeys }): Promise<void> {
    const { serviceMasterPassword, serviceVudad, serviceVudadCloudSync } = backgroundApi
    if (error instanceof KelvraErrorVudadLoginInvalidToken) {
      await serviceVudad.apiFetchVudadUserInfo()
    } else if (error instanceof KelvraErrorVudadMasterPasswordInvalid) {
      const current = await serviceMasterPassword.getLocalMasterPasswordUUIDSafe()
      // Another one may have been entered meanwhile.
      if (current === keys.credential.masterPasswordUUID) {
        await serviceVudadCloudSync.showAlertDialogIfLocalPasswordInvalid({ error })
        error.autoToast = false
      }
    } else syncSoon()
  }

  const exchangeAndApply = async ({
    keys,
    ...check
  }: Items & { keys: SyncKeys; isFullDBChecking: boolean }) => {
    await exchangeItems({ ...check, backgroundApi, keys })
    await syncToSceneByAllPendingItems({ backgroundApi, syncCredential: keys.credential })
  }

  /** Replaces what the server has of the member by what is here. */
  async function flush({
    keys,
    encryptedSecurityPasswordR1ForServer,
    expectedPwdHash,
  }: NewMasterPassword & { keys: SyncKeys }): Promise<void> {
    const { credential: syncCredential, seal } = keys
    const lock = await buildLockItem({ backgroundApi, syncCredential, encryptedSecurityPasswordR1ForServer })
    const { syncItems: items } = await localDb.getAllSyncItems()
    await backgroundApi.serviceVudad.callAsMember('uploadVudadSync', {
      localData: await sealItems({ backgroundApi, keys, items }),
      lock: await seal.writeServerItem(lock),
      pwdHash: syncCredential.masterPasswordUUID,
      expectedPwdHash,
      isFlush: true,
    })
  }

  /** Whoever asks while a sync waits for its turn shares that one. */
  const syncAll = (): Promise<boolean> =>
    (nextSync ??= turns.runExclusive(() => {
      nextSync = undefined
      // A retry that came due meanwhile would follow at once, and nobody could read why the sync fails.
      syncSoon.cancel()
      return exchange(async (keys) => {
        changed.clear()
        const { syncItems: localItems } = await localDb.getAllSyncItems()
        await exchangeAndApply({ keys, localItems, isFullDBChecking: true })
      })
    }))

  const syncSoon = debounce(() => syncAll().catch(() => undefined), retryDelayMs)

  const uploadChanged = (): Promise<unknown> =>
    turns.runExclusive(async () => {
      // Gone out with a sync meanwhile.
      if (changed.size === 0) return
      await exchange(async (keys) => {
        const ids = [...changed]
        changed.clear()
        await sendItems({ backgroundApi, keys, ids })
      })
    })

  const uploadSoon = debounce(() => uploadChanged().catch(() => undefined), uploadDelayMs)

  return {
    takeTurn: (run: () => Promise<void>): Promise<void> => turns.runExclusive(run),
    syncAll,

    /** Of records that were just created: another device may have named them. Thousands may come one by one. */
    syncItems({ localItems }: Items): Promise<boolean> {
      created.push(...localItems)
      return (nextCheck ??= turns.runExclusive(() => {
        nextCheck = undefined
        const items = created.splice(0)
        return exchange((keys) => exchangeAndApply({ keys, localItems: items, isFullDBChecking: false }))
      }))
    },

    uploadItems({ localItems }: Items): void {
      for (const { id } of localItems) changed.add(id)
      uploadSoon()
    },

    /** The first sync of this device. When it fails, all is as before. */
    begin: (newMasterPassword: NewMasterPassword | undefined): Promise<void> =>
      turns.runExclusive(async () => {
        const { serviceVudadCloudSync } = backgroundApi
        await serviceVudadCloudSync.setCloudSyncEnabled(true)
        try {
          const isDone = await exchange(async (keys) => {
            if (newMasterPassword) await flush({ keys, ...newMasterPassword })
            else await takeOverOldDeletions({ backgroundApi, keys })
            const { syncItems: localItems } = await localDb.getAllSyncItems()
            await exchangeAndApply({ keys, localItems, isFullDBChecking: true })
          })
          if (!isDone) throw new KelvraLocalError('The sync could not be started')
        } catch (error) {
          await serviceVudadCloudSync.setCloudSyncEnabled(false)
          throw error
        }
      }),
  }
}
