/*
 * Keeps, on this device, the secret that the sync is sealed with, and gets it back in two ways.
 * Online, the lock fetched from the server is opened by the master password; offline, a record in
 * a persisted atom is opened by the device passcode. Setting up goes from the server's user info
 * through the dialog to that record, which later reads, a passcode change and a logout all work
 * on. Forgetting the record also ends the sync on this device, so the methods that clear it first
 * tell a wrong passcode from any other failure.
 */
import { vudadMasterPasswordPersistAtom as localMasterPassword } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { decodeSensitiveTextAsync } from '@secret/index'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { IncorrectPassword, KelvraLocalError } from '@shared/errors'
import { openWithPassword } from '@shared/helpers/openWithPassword'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { VudadServerUserInfo } from '@shared/types/member'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import {
  decryptSecurityPassword,
  decryptSecurityPasswordForServer,
  encryptSecurityPassword,
  isSealedForServer,
} from '../cloudSync/seal/encryptedSecurityPassword'
import type { ServerKeyParts } from '../cloudSync/seal/encryptedSecurityPassword'
import { hashMasterPassword } from '../cloudSync/seal/securityPassword'
import { isServerMasterPasswordSet } from './isServerMasterPasswordSet'
import { prepareMasterPassword } from './prepareMasterPassword'

/**
 * The opened secret with the three values that go into its seal, so that a caller can seal it
 * again without another read.
 */
type SecurityPasswordInfo = {
  securityPasswordR1: string
  accountSalt: string
  vudadUserId: string
  masterPasswordUUID: string
}

/** The password that the member chose for the sync, and the secret behind it. Neither leaves the device unsealed. */
export class ServiceMasterPassword extends ServiceBase {
  /** Asks the member. Afterwards this device opens the secret by its passcode. */
  async setupMasterPassword({ passcode }: { passcode: string }) {
    // Comes before the dialog: the hash decides whether the member enters a password or chooses a
    // first one, and salt and user id go into each seal.
    const serverUserInfo = await this.withDialogLoading(
      { title: translate(ETranslations.global_processing) },
      () => this.fetchUserInfo(),
    )
    const { pwdHash: expectedPwdHash, salt: accountSalt, userId: vudadUserId } = serverUserInfo
    const isSet = isServerMasterPasswordSet(serverUserInfo)
    // A local id that differs from the server's belongs to a password that has since been
    // replaced, so its record is dropped before the member is asked. A device without a record has
    // an empty id, which differs as well and takes the same path.
    if (isSet && (await this.getLocalMasterPasswordUUIDSafe()) !== expectedPwdHash) {
      await this.clearLocalMasterPassword()
    }
    const { backgroundApi } = this
    // Rejects when the dialog is cancelled or the password is wrong, and then the record below
    // isn't written.
    const prepared = await prepareMasterPassword({
      backgroundApi,
      passcode,
      serverUserInfo,
      isRegister: !isSet,
    })
    const { masterPasswordUUID, encryptedSecurityPasswordR1 } = prepared
    // Written without a previous seal, so that the next read tries one seal only.
    await localMasterPassword.set({
      masterPasswordUUID,
      encryptedSecurityPasswordR1,
      accountSalt,
      vudadUserId,
    })
    // `expectedPwdHash` is what the server held before the dialog. For a first password it differs
    // from the new `masterPasswordUUID`; otherwise the two are equal.
    return { ...prepared, isServerMasterPasswordSet: isSet, expectedPwdHash }
  }

  private async fetchUserInfo(): Promise<VudadServerUserInfo> {
    // Salt and user id must be there, as nothing can be sealed or opened without them. An empty
    // `pwdHash` passes, since it only means that no password is set yet.
    const { serverUserInfo } = await this.backgroundApi.serviceVudad.apiFetchVudadUserInfo()
    if (!serverUserInfo?.salt) throw new KelvraLocalError('FetchVudadUserInfo ERROR: No salt')
    if (!serverUserInfo.userId) throw new KelvraLocalError('FetchVudadUserInfo ERROR: No vudadUserId')
    return serverUserInfo
  }

  /** A wrong one rejects with `IncorrectMasterPassword`, and nothing is forgotten. */
  @backgroundMethod()
  async verifyServerMasterPasswordByServerUserInfo({
    serverUserInfo: { pwdHash: masterPasswordUUID, salt: accountSalt, userId: vudadUserId },
    masterPassword: encodedText,
  }: {
    serverUserInfo: VudadServerUserInfo
    masterPassword: string
  }) {
    // These are refused before the password is even decoded, so a gap in the server's answer isn't
    // mistaken for a wrong password.
    const refuse = (reason: string) => new KelvraLocalError(`verifyServerMasterPassword ERROR: ${reason}`)
    if (!masterPasswordUUID) throw refuse('No server password hash')
    if (!accountSalt) throw refuse('No salt')
    if (!vudadUserId) throw refuse('No vudadUserId')
    const masterPassword = await decodeSensitiveTextAsync({ encodedText })
    if (!masterPassword) throw new KelvraLocalError('Invalid master password')
    const member = { accountSalt, vudadUserId }
    // Takes the password as an argument because `openWithPassword` may try another form than the
    // typed one. The hash has to be made from that same form, so it is computed in here and not
    // once outside.
    const open = async (password: string) =>
      this.verifyServerMasterPassword({
        ...member,
        masterPassword: password,
        masterPasswordUUID,
        masterPasswordHash: await hashMasterPassword({ ...member, rawMasterPassword: password }),
      })
    return (await openWithPassword({ password: masterPassword, open })).result
  }

  /** The server keeps the secret in the lock, which only the master password opens. */
  private async verifyServerMasterPassword(parts: ServerKeyParts) {
    const { serviceVudadCloudSync } = this.backgroundApi
    // Fetched anew for each try, so the password is checked against the lock as it is now. Without
    // a lock item nothing is decoded, and the check below refuses.
    const { lock: lockItem } = await serviceVudadCloudSync.apiFetchSyncLock()
    const lock =
      lockItem &&
      (await serviceVudadCloudSync.decodeServerLockItem({
        lockItem,
        serverUserInfo: { salt: parts.accountSalt, pwdHash: parts.masterPasswordUUID },
      }))
    // Whoever has the login alone can replace it. The right password would seem wrong, and its reset here deletes it all.
    if (!lock || !isSealedForServer(lock.encryptedSecurityPasswordR1ForServer)) {
      throw new KelvraLocalError({ key: ETranslations.vudad_lock_changed_new_device })
    }
    const { encryptedSecurityPasswordR1ForServer } = lock
    // A wrong password fails here. The sealed form is returned beside the secret so that
    // `prepareMasterPassword` can hand it on unchanged.
    const securityPasswordR1 = await decryptSecurityPasswordForServer({
      ...parts,
      encryptedSecurityPasswordForServer: encryptedSecurityPasswordR1ForServer,
    })
    return { securityPasswordR1, encryptedSecurityPasswordR1ForServer }
  }

  /** Empty without one. */
  async getLocalMasterPasswordUUIDSafe(): Promise<string> {
    return (await localMasterPassword.get()).masterPasswordUUID
  }

  /** Asks no server and never rejects. What the passcode doesn't open is forgotten: it never will be. */
  async getSecurityPasswordR1InfoSafe({
    passcode,
  }: {
    passcode: string
  }): Promise<SecurityPasswordInfo | undefined> {
    try {
      // The `await` matters: without it a rejection would pass by the `catch` and reach the
      // caller.
      return await this.openLocalSecurityPassword(passcode)
    } catch (error) {
      // Other failures, such as a setting that can't be read, also give undefined but leave the
      // record for the next try.
      if (error instanceof IncorrectPassword) await this.clearLocalMasterPassword()
      return undefined
    }
  }

  private async openLocalSecurityPassword(passcode: string): Promise<SecurityPasswordInfo | undefined> {
    const local = await localMasterPassword.get()
    const { encryptedSecurityPasswordR1, previousEncryptedSecurityPasswordR1: previous, ...member } = local
    // A missing record or an empty passcode is no wrong passcode. Returning here, and not
    // throwing, keeps the caller from clearing anything.
    if (!member.masterPasswordUUID || !encryptedSecurityPasswordR1 || !passcode) return undefined
    const keyParts = { ...member, ...(await this.getDeviceKeyParts(passcode)) }
    const open = async (securityPasswordEncrypted: string) => ({
      ...member,
      securityPasswordR1: await decryptSecurityPassword({ ...keyParts, securityPasswordEncrypted }),
    })
    // Two seals exist only after a passcode change. Going from 111111 to 222222 stores both:
    // 222222 opens the first and drops the second, while 111111 fails on the first and opens the
    // second, and both stay.
    if (!previous) return open(encryptedSecurityPasswordR1)
    try {
      const info = await open(encryptedSecurityPasswordR1)
      // The new passcode has proved itself, so the old seal goes. The comparison by identity
      // leaves a record alone that was replaced while the secret was being opened.
      await localMasterPassword.set((current) =>
        current === local ? { ...member, encryptedSecurityPasswordR1 } : current,
      )
      return info
    } catch (error) {
      // The passcode is being changed just now, or its change was cut off.
      if (error instanceof IncorrectPassword) return open(previous)
      // Only a wrong passcode leads to the previous seal. If that one fails as well, its
      // `IncorrectPassword` makes the caller forget the record.
      throw error
    }
  }

  /**
   * Sealing and opening both take passcode and instance id from here, so the two sides can't drift
   * apart.
   */
  private async getDeviceKeyParts(passcode: string) {
    return {
      localPasscode: await decodeSensitiveTextAsync({ encodedText: passcode }),
      instanceId: await this.backgroundApi.serviceSetting.getInstanceId(),
    }
  }

  async updatePasscodeForMasterPassword({
    oldPasscode,
    newPasscode,
  }: {
    oldPasscode: string
    newPasscode: string
  }): Promise<{ rollback: () => Promise<void> }> {
    // Read before the old passcode is tried, since a wrong one clears the record.
    const before = await localMasterPassword.get()
    const info = await this.getSecurityPasswordR1InfoSafe({ passcode: oldPasscode })
    // Without a secret that the old passcode opens there is nothing to seal again, but the caller
    // still gets a rollback.
    if (info) {
      const { securityPasswordR1: securityPassword, ...member } = info
      const seal = async (passcode: string) =>
        encryptSecurityPassword({ ...member, ...(await this.getDeviceKeyParts(passcode)), securityPassword })
      // One write holds both seals, so the secret opens by either passcode if the change stops
      // halfway. The old seal is made anew, not copied: the secret may have come from the previous
      // seal, and then the stored current one belongs to another passcode.
      await localMasterPassword.set({
        ...member,
        encryptedSecurityPasswordR1: await seal(newPasscode),
        previousEncryptedSecurityPasswordR1: await seal(oldPasscode),
      })
    }
    // It may have been forgotten meanwhile, as after a logout.
    const rollback = async () => {
      // Compares ids, because both seals changed but the id didn't. A cleared record has an empty
      // id and isn't brought back.
      const isKept = (await this.getLocalMasterPasswordUUIDSafe()) === before.masterPasswordUUID
      if (isKept) await localMasterPassword.set(before)
    }
    return { rollback }
  }

  /** The sync needs it, so it ends on this device. */
  async clearLocalMasterPassword({
    skipDisableCloudSync = false,
  }: { skipDisableCloudSync?: boolean } = {}): Promise<void> {
    const { serviceVudadCloudSync } = this.backgroundApi
    await localMasterPassword.set(JOTAI_RESET)
    await serviceVudadCloudSync.clearCachedSyncCredential()
    if (skipDisableCloudSync) return
    // The flag says that the record is already gone, just as `skipDisableCloudSync` spares a
    // caller this step.
    await serviceVudadCloudSync.setCloudSyncEnabled(false, { skipClearLocalMasterPassword: true })
  }

  /** Without the master password, what was synced can't be read by anybody. It goes from the server, and only there. */
  @backgroundMethod()
  async startForgetPassword({
    passwordDialogPromiseId: promiseId,
  }: { passwordDialogPromiseId?: number } = {}): Promise<{ success: true }> {
    const { serviceApp, servicePassword, serviceVudad, serviceVudadCloudSync } = this.backgroundApi
    // Compared with undefined so that an id of 0 is cancelled too.
    if (promiseId !== undefined) {
      await serviceVudad.cancelVudadLogin({ promiseId, dialogType: 'promptVudadLoginPasswordDialog' })
    }
    // Confirmation and passcode both come before the reset. Either one rejecting ends the method
    // with the server's data untouched.
    await serviceVudad.promptForgetMasterPasswordDialog()
    await servicePassword.promptPasswordVerify({
      reason: EReasonForNeedPassword.Security,
      dialogProps: {
        title: translate(ETranslations.vudad_reset_backup_password),
        description: translate(ETranslations.vudad_verify_passcode_reset_sync_password),
      },
    })
    await this.withDialogLoading({ title: translate(ETranslations.global_processing) }, () =>
      serviceVudadCloudSync.resetServerData(),
    )
    // Reached only when the reset has succeeded, as its rejection leaves the method.
    serviceApp.showToast({ method: 'success', title: translate(ETranslations.global_success) })
    return { success: true }
  }
}

/**
 * May stand below the class because only method bodies call it, after the module has been
 * evaluated.
 */
const translate = (id: ETranslations) => appLocale.intl.formatMessage({ id })
