/*
 * Gives the app its cloud backup: signing in and out of the drive, the backup password, and
 * making, listing, opening and deleting backups. Most calls pass straight to one provider that
 * lives as long as this service, while the work on the wallet data lies in the imported `backup`
 * and `restore` functions. Those need somebody signed in, because the account's id is part of the
 * password that encrypts a backup. Signing in and out also makes the older backup service check
 * its status, which ends automatic backups when the account goes.
 */
import { cloudBackupStatusAtom } from '@background/states/atoms'
import { platform } from '@platform/index'
import type { CloudDriveUser } from '@platform/ports/cloudDrive'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import type { ETranslations } from '@shared/locale/ETranslations'
import type { CloudAccountInfo, CloudBackupFile, CloudBackupManifest } from '@shared/types/cloudBackup'
import { backgroundMethod } from '../../../api/backgroundMethod'
import { ServiceBase } from '../../../api/ServiceBase'
import { driveClient } from '../drive/driveClient'
import { backup } from './backup'
import { GoogleDriveBackupProvider as KelvraBackupProvider } from './GoogleDriveBackupProvider'
import { restore, restorePreparePrivateData } from './restore'

/** Part of each backup's password. Never to change, or no backup opens any more. */
const FULL_PASSWORD_ENDING = 'C0F8B3D1-26A4-4E9C-8B71-0D3F9A5E62C7'

/**
 * `displayNameI18nKey` wins over `displayName` where it is set.
 */
type BackupProviderInfo = { displayName: string; displayNameI18nKey?: ETranslations }

/** All wallets, encrypted, on the user's own Google Drive. */
export class ServiceCloudBackupV2 extends ServiceBase {
  /**
   * The sign-in under way, shared by calls that overlap; undefined while there is none.
   */
  private signingIn: Promise<boolean> | undefined
  private readonly provider = new KelvraBackupProvider({
    drive: driveClient,
    legacyBackups: {
      // Wrapped in functions, so that the other service is looked up when the call is made and not
      // while this one is being constructed.
      touchLegacyMetaDataFile: () => this.backgroundApi.serviceCloudBackup.touchLegacyMetaDataFile(),
      getGoogleDriveMetadataFileObject: () =>
        this.backgroundApi.serviceCloudBackup.getGoogleDriveMetadataFileObject(),
    },
  })

  /**
   * The `backup` function works on this same instance, so a file it fails to delete is tried again
   * when this service next reads the manifest.
   */
  getProvider(): KelvraBackupProvider {
    return this.provider
  }

  // The drive and who is signed in there.

  @backgroundMethod()
  async supportCloudBackup(): Promise<boolean> {
    // A user who is merely signed out still has support.
    return (await driveClient.getStatus()) !== 'unsupported'
  }

  @backgroundMethod()
  async getBackupProviderInfo(): Promise<BackupProviderInfo> {
    return { displayName: 'Google Drive' }
  }

  @backgroundMethod()
  async initCloudBackupStatusAtom(): Promise<void> {
    if (!(await this.supportCloudBackup())) return
    const cloudBackupProviderInfo = await this.getBackupProviderInfo()
    const { displayName, displayNameI18nKey: id } = cloudBackupProviderInfo
    // The name is put into the current language here and stored as plain text, so it keeps that
    // language until this runs again.
    await cloudBackupStatusAtom.set({
      supportCloudBackup: true,
      cloudBackupProviderName: id ? appLocale.intl.formatMessage({ id }) : displayName,
      cloudBackupProviderIcon: 'CloudOutline',
      cloudBackupProviderInfo,
    })
  }

  @backgroundMethod()
  getCloudAccountInfo(): Promise<CloudAccountInfo> {
    return this.provider.getCloudAccountInfo()
  }

  /** False when the user leaves the sign-in. */
  @backgroundMethod()
  loginCloudIfNeed(): Promise<boolean> {
    // A double press must not leave a second dialog behind.
    this.signingIn ??= this.signIn().finally(() => {
      // Cleared after a failure as well as a success; otherwise later calls would get the old
      // answer instead of a new sign-in.
      this.signingIn = undefined
    })
    return this.signingIn
  }

  private async signIn(): Promise<boolean> {
    if (await driveClient.isAvailable()) return true
    // Automatic backups end with the account: the next one may belong to whoever holds the unlocked phone.
    await this.backgroundApi.serviceCloudBackup.checkCloudBackupStatus()
    return platform.cloudDrive.signIn({
      chooseTestAccount: (accounts) =>
        new Promise<CloudDriveUser | undefined>((resolve, reject) => {
          // The callback is registered before the event goes out, since the listener needs
          // `promiseId` to answer. The sign-in stays pending until that answer settles the
          // promise.
          const promiseId = this.backgroundApi.servicePromise.createCallback({ resolve, reject })
          appEventBus.emit(EAppEventBusNames.ChooseTestDriveAccount, { promiseId, accounts })
        }),
    })
  }

  @backgroundMethod()
  async logoutCloud(): Promise<void> {
    // Signing out comes first, so that the status check runs with the account already gone.
    await driveClient.signOut()
    await this.backgroundApi.serviceCloudBackup.checkCloudBackupStatus()
  }

  // The backup password.

  @backgroundMethod()
  async hasBackupPassword(): Promise<boolean> {
    // The answer comes from the drive, so a password set on one phone counts on the others with
    // the same account.
    return Boolean((await this.provider.getManifest()).backupPasswordVerify)
  }

  @backgroundMethod()
  setBackupPassword({ password }: { password: string }): Promise<{ recordID: string }> {
    return this.provider.setBackupPassword({ password })
  }

  @backgroundMethod()
  verifyBackupPassword({ password }: { password: string }): Promise<boolean> {
    return this.provider.verifyBackupPassword({ password })
  }

  /** What encrypts a backup: it opens with the account that made it, and with no other. */
  async buildFullBackupPassword({ password }: { password: string }): Promise<string> {
    if (!password) throw new KelvraLocalError('Password is required for backup')
    const { userId } = await this.getCloudAccountInfo()
    // An empty id would give `:password:…`, a password no longer tied to an account.
    if (!userId) throw new KelvraLocalError('Cloud account user ID is required for backup')
    // Account 42 with the password `pw` gives `42:pw:` and then the constant. Parts, order and
    // separators must stay, since existing backups were encrypted with exactly this string.
    return `${userId}:${password}:${FULL_PASSWORD_ENDING}`
  }

  // Backups.

  backup = this.forScreens(backup)

  @backgroundMethod()
  async getAllBackups(): Promise<Pick<CloudBackupManifest, 'items' | 'total'>> {
    // Comes before the manifest so that a signed-out user gets the error that asks for a sign-in.
    await this.provider.checkAvailability()
    const { items, total } = await this.provider.getManifest()
    // The proof of the backup password is left out; a list of backups has no use for it.
    return { items, total }
  }

  androidGetManifest(): Promise<CloudBackupManifest> {
    return this.provider.getManifest()
  }

  @backgroundMethod()
  download({ recordId }: { recordId: string }): Promise<CloudBackupFile | null> {
    return this.provider.downloadData({ recordId })
  }

  /**
   * This one opens the private part and returns it without importing anything. `restore` imports
   * as well, and rejects if the import is cancelled meanwhile.
   */
  restorePreparePrivateData = this.forScreens(restorePreparePrivateData)
  restore = this.forScreens(restore)

  /** Where there is no passcode yet, one made up for this would prove nothing. */
  @backgroundMethod()
  async confirmDeletion(): Promise<void> {
    const { servicePassword } = this.backgroundApi
    const reason = EReasonForNeedPassword.DeleteBackup
    if (await servicePassword.checkPasswordSet()) await servicePassword.promptPasswordVerify({ reason })
  }

  @backgroundMethod()
  async delete({
    recordId,
    skipPasswordVerify = false,
    skipManifestUpdate = false,
  }: {
    recordId: string
    skipPasswordVerify?: boolean
    skipManifestUpdate?: boolean
  }): Promise<void> {
    // A prompt that rejects ends the deletion here, before the drive has been touched.
    if (!skipPasswordVerify) await this.confirmDeletion()
    await this.provider.deleteBackup({ recordId, skipManifestUpdate })
  }

  @backgroundMethod()
  deleteSilently(args: { recordId: string; skipManifestUpdate?: boolean }): Promise<void> {
    // `skipPasswordVerify` comes after the spread, so nothing in `args` can switch the prompt back
    // on.
    return this.delete({ ...args, skipPasswordVerify: true })
  }
}
