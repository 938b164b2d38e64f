/*
 * Gives the rest of the app one place to switch the sync on and off, start it, and reach its keys
 * and items. Most of the work is done by functions beside it, which get the backgroundApi from
 * here, and by one flow that shares its keys with this class. Turning on collects the master
 * password before the flow begins; turning off drops it and resets the stored state. A sync the
 * user asks for reports why it fails, while the silent one logs it.
 */
import {
  devSettingsPersistAtom,
  vudadCloudSyncPersistAtom,
  vudadCloudSyncStatusAtom,
  vudadPersistAtom,
} from '@background/states/atoms'
import { RESET_CLOUD_SYNC_MASTER_PASSWORD_UUID } from '@shared/constants/vudad'
import type { ServerReply } from '@shared/endpoints/serverCalls'
import { KelvraError, KelvraErrorVudadMasterPasswordInvalid } from '@shared/errors'
import { localSystemTime } from '@shared/request/localSystemTime'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { VudadServerUserInfo } from '@shared/types/member'
import type { SyncUpload } from '@shared/types/syncRequests'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import type { CloudSyncCredential } from '../../dbs/local/syncItems/RecordSyncManager'
import { syncToSceneWithLocalSyncItems } from './flow/applyItems'
import { createSyncFlow } from './flow/createSyncFlow'
import { createSyncKeys } from './flow/createSyncKeys'
import {
  decryptAllLocalSyncItems,
  decryptAllServerSyncItems,
  demoClearSyncItemPwdHash,
  demoTamperingLocalSyncItemData,
  demoTamperingLocalSyncItemDataTime,
} from './flow/developerTools'
import type { ReadableSyncItem } from './flow/developerTools'
import { enableCloudSync } from './flow/enableCloudSync'
import {
  showAlertDialogIfLocalPasswordInvalid,
  showAlertDialogIfLocalPasswordNotSet,
  showAlertDialogIfServerPasswordChanged,
} from './flow/masterPasswordAlerts'
import { timeNow } from './flow/serverTime'
import { initLocalSyncItemsDBForLegacyIndexedAccount } from './items/initLocalSyncItemsDBForLegacyIndexedAccount'
import { decodeServerLockItem } from './items/lockItem'
import { createSyncManagers } from './managers/createSyncManagers'

type Caller = { callerName?: string }
type Items = { localItems: DBCloudSyncItem[] }

/**
 * Keeps names and lists the same on all devices of the member. Items lie here in plain text beside what they describe;
 * they are sealed on their way out, so that the server between the devices can't read them.
 */
export class ServiceVudadCloudSync extends ServiceBase {
  readonly syncManagers = createSyncManagers({ backgroundApi: this.backgroundApi })
  private readonly syncKeys = createSyncKeys({ backgroundApi: this.backgroundApi })
  /**
   * Has to stand below syncKeys, as fields are set from top to bottom. Both use the same object,
   * so what clearCachedSyncCredential forgets is forgotten for the flow as well.
   */
  private readonly flow = createSyncFlow({ backgroundApi: this.backgroundApi, syncKeys: this.syncKeys })

  /**
   * Throws at the first condition that isn't met, in this order: the feature is on, the sync is
   * on, the member is logged in. The caller's name serves only to make the message traceable.
   */
  async ensureCloudSyncIsAvailable({ callerName = '' }: Caller = {}): Promise<void> {
    const { enabled, settings } = await devSettingsPersistAtom.get()
    const { isEnableVudad } = await vudadPersistAtom.get()
    // showVudadTest counts only while the developer settings themselves are enabled: with enabled
    // false and showVudadTest true, this still throws.
    if (!isEnableVudad && !(enabled && settings?.showVudadTest)) {
      throw new KelvraError(`Vudad DevSettings is not enabled: ${callerName}`)
    }
    if (!(await vudadCloudSyncPersistAtom.get()).isCloudSyncEnabled) {
      throw new KelvraError(`Cloud sync is not enabled: ${callerName}`)
    }
    if (!(await this.backgroundApi.serviceVudad.isLoggedIn())) {
      throw new KelvraError(`Vudad is not logged in: ${callerName}`)
    }
  }

  /**
   * A failure while reading the state also answers false, not only an unmet condition.
   */
  async isCloudSyncIsAvailable(): Promise<boolean> {
    return this.ensureCloudSyncIsAvailable().then(
      () => true,
      () => false,
    )
  }

  // On and off.

  enableCloudSync = this.forServices(enableCloudSync)

  /** Asks for what it takes. When the first sync fails, it's off again. */
  @backgroundMethod()
  async turnOnCloudSync(): Promise<void> {
    const { isServerMasterPasswordSet, ...newMasterPassword } = await this.enableCloudSync()
    // begin gets a master password only where the server has none yet. Otherwise it gets
    // undefined, and what was typed isn't handed on as a new one.
    await this.flow.begin(isServerMasterPasswordSet ? undefined : newMasterPassword)
  }

  @backgroundMethod()
  async setCloudSyncEnabled(
    isCloudSyncEnabled: boolean,
    { skipClearLocalMasterPassword = false }: { skipClearLocalMasterPassword?: boolean } = {},
  ): Promise<void> {
    if (!isCloudSyncEnabled && !skipClearLocalMasterPassword) {
      // The flag leaves the switching off to this method, which does it right below.
      await this.backgroundApi.serviceMasterPassword.clearLocalMasterPassword({ skipDisableCloudSync: true })
    }
    // The next member may be another one.
    await vudadCloudSyncPersistAtom.set((sync) => ({ ...sync, isCloudSyncEnabled, lastSyncTime: undefined }))
    // Set in both directions, so that no sync from before the switch is still shown as running.
    await vudadCloudSyncStatusAtom.set({ isSyncing: false })
  }

  // The flow.

  /** For the user, who sees why it fails. */
  @backgroundMethod()
  async startServerSyncFlow({ callerName }: Caller = {}): Promise<void> {
    await this.ensureCloudSyncIsAvailable({ callerName })
    // A false answer is no error but a sync that couldn't be done as things stand, and it is worth
    // one more try after the prompt. If the second try is false too, the master password is taken
    // to be invalid. Errors thrown by syncAll skip all this and go straight to the caller.
    if (await this.flow.syncAll()) return
    // The passcode is remembered for a while only.
    await this.backgroundApi.servicePassword.promptPasswordVerify()
    if (await this.flow.syncAll()) return
    throw new KelvraErrorVudadMasterPasswordInvalid()
  }

  /** Never rejects: the sync tries again by itself. */
  async startServerSyncFlowSilently({ callerName }: Caller = {}): Promise<void> {
    // An answer of false is dropped here without asking for the passcode, since the user didn't
    // start this and shouldn't be interrupted.
    await runAndLogFailure(`The sync failed: ${callerName}`, () => this.flow.syncAll())
  }

  /**
   * Makes no check of its own and lets errors through, so the caller has to deal with both.
   */
  async startServerSyncFlowForItems(items: Items): Promise<void> {
    await this.flow.syncItems(items)
  }

  /** A moment later, with what was changed until then. */
  async apiUploadItems(items: Items): Promise<void> {
    await this.ensureCloudSyncIsAvailable({ callerName: 'apiUploadItems' })
    // Not awaited: when this method resolves, the items are handed over but may not have reached
    // the server.
    this.flow.uploadItems(items)
  }

  timeNow = timeNow

  // The master password and what it opens.

  async getSyncCredentialSafe(): Promise<CloudSyncCredential | undefined> {
    // Undefined when there are no keys to be had, so callers must be ready to go without.
    return (await this.syncKeys.get())?.credential
  }

  async clearCachedSyncCredential(): Promise<void> {
    this.syncKeys.forget()
  }

  showAlertDialogIfLocalPasswordNotSet = this.forScreens(showAlertDialogIfLocalPasswordNotSet)
  showAlertDialogIfLocalPasswordInvalid = this.forServices(showAlertDialogIfLocalPasswordInvalid)

  showAlertDialogIfServerPasswordChanged({
    serverUserInfo,
  }: {
    serverUserInfo: Pick<VudadServerUserInfo, 'pwdHash'>
  }): Promise<void> {
    const { backgroundApi, flow } = this
    // takeTurn is handed over on its own, apart from the flow, so it has to work without relying
    // on this.
    return showAlertDialogIfServerPasswordChanged({ backgroundApi, takeTurn: flow.takeTurn, serverUserInfo })
  }

  /**
   * The message takes the same path as user info that was fetched. Both may report one change at
   * the same time, and the user should be told of it once.
   */
  onWebSocketMasterPasswordChanged({ pwdHash }: { pwdHash: string }): Promise<void> {
    return this.showAlertDialogIfServerPasswordChanged({ serverUserInfo: { pwdHash } })
  }

  decodeServerLockItem = decodeServerLockItem

  apiFetchSyncLock(): Promise<ServerReply<'fetchVudadSyncLock'>> {
    return this.backgroundApi.serviceVudad.callAsMember('fetchVudadSyncLock', {})
  }

  /** Removes what the member has synced, and the master password with it. What is on the devices stays. */
  async resetServerData(): Promise<void> {
    const { serviceMasterPassword, serviceVudad } = this.backgroundApi
    await this.flow.takeTurn(async () => {
      // Fetched in the same turn as the upload that names it, so that the expected hash is as
      // recent as possible.
      const { pwdHash: expectedPwdHash } = await serviceVudad.callAsMember('fetchVudadUserInfo', {})
      // With isFlush the list replaces what the server has instead of adding to it, so an empty
      // list removes everything.
      const nothing: SyncUpload = { localData: [], pwdHash: '', isFlush: true, expectedPwdHash }
      await serviceVudad.callAsMember('uploadVudadSync', nothing)
      // The next sync would take it for a change on another device.
      await serviceMasterPassword.clearLocalMasterPassword()
    })
  }

  // Items.

  async getAllLocalSyncItems(): Promise<{ items: DBCloudSyncItem[] }> {
    const { syncItems: items } = await this.backgroundApi.localDb.getAllSyncItems()
    return { items }
  }

  syncToSceneWithLocalSyncItems = this.forServices(syncToSceneWithLocalSyncItems)
  initLocalSyncItemsDBForLegacyIndexedAccount = this.forServices(initLocalSyncItemsDBForLegacyIndexedAccount)

  // For developers.

  @backgroundMethod()
  async getLocalSystemTimeStatus() {
    const { systemTimeStatus: status, lastServerTime, lastLocalTime } = localSystemTime
    // The default steps in for a time that isn't known yet, which then reads as the start of the
    // Unix epoch. Without it, toISOString would throw on an invalid date.
    const toText = (time = 0) => new Date(time).toISOString()
    return {
      status,
      lastServerTime,
      lastServerTimeDate: toText(lastServerTime),
      lastLocalTime,
      lastLocalTimeDate: toText(lastLocalTime),
    }
  }

  async apiDownloadItems({ includeDeleted = false }: { includeDeleted?: boolean } = {}): Promise<
    ServerReply<'downloadVudadSync'>
  > {
    const { serviceMasterPassword, serviceVudad } = this.backgroundApi
    // An empty identifier falls back to the constant as well, so the download can also be made on
    // a device without a master password.
    const pwdHash =
      (await serviceMasterPassword.getLocalMasterPasswordUUIDSafe()) || RESET_CLOUD_SYNC_MASTER_PASSWORD_UUID
    return serviceVudad.callAsMember('downloadVudadSync', { includeDeleted, pwdHash })
  }

  decryptAllLocalSyncItems = this.forScreens(decryptAllLocalSyncItems)

  @backgroundMethod()
  async decryptAllServerSyncItems(options: { includeDeleted?: boolean } = {}): Promise<ReadableSyncItem[]> {
    const { backgroundApi, syncKeys } = this
    // Written out, unlike its neighbours, because it needs the keys besides the backgroundApi.
    // They are fetched anew for each call and may be undefined.
    return decryptAllServerSyncItems({ ...options, backgroundApi, keys: await syncKeys.get() })
  }

  demoClearSyncItemPwdHash = this.forScreens(demoClearSyncItemPwdHash)
  demoTamperingLocalSyncItemData = this.forScreens(demoTamperingLocalSyncItemData)
  demoTamperingLocalSyncItemDataTime = this.forScreens(demoTamperingLocalSyncItemDataTime)
}
