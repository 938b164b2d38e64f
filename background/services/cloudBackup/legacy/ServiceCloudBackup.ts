import { cloudBackupPersistAtom } from '@background/states/atoms'
import { CloudDriveLostFile, CloudDriveRefused, KelvraLocalError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { debounce } from '@shared/helpers/debounce'
import { memoize } from '@shared/helpers/memoize'
import { newestFirst } from '@shared/helpers/readPastTime'
import { Semaphore } from '@shared/helpers/Semaphore'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { LegacyBackupDetails, LegacyBackupEntry } from '@shared/types/legacyCloudBackup'
import { backgroundMethod, markBackgroundMethod } from '../../../api/backgroundMethod'
import { runAndLogFailure } from '../../../api/runAndLogFailure'
import { ServiceBase } from '../../../api/ServiceBase'
import type { ServiceOptions } from '../../../api/ServiceBase'
import type { DriveClient, DriveFile } from '../drive/createDriveClient'
import { driveClient } from '../drive/driveClient'
import { createBackup } from './createBackup'
import { createBackupIndex, INDEX_FILE_NAME } from './createBackupIndex'
import type { BackupIndex } from './createBackupIndex'
import { filterWillRemoveBackupList } from './filterWillRemoveBackupList'
import { describeLegacyBackup, readLegacyBackup, readPlainPhrase } from './legacyBackup'
import type { LegacyBackup } from './legacyBackup'
import { maybeConvertBackupPrivateData, restoreBackup } from './restoreBackup'
import type { LegacyRestore } from './restoreBackup'

const burstMs = 1000
const pauseMs = getTimeDurationMs({ hour: 1 })

/** The older of two schemes, under the app password: one file for each backup, and a list of them beside these. */
export class ServiceCloudBackup extends ServiceBase {
  private readonly drive: DriveClient
  private readonly index: BackupIndex
  private readonly backingUp = new Semaphore()
  private autoBackupTimer: ReturnType<typeof setTimeout> | undefined
  private refusalToldAt = -Infinity
  /** So far. */
  private changes = 0

  constructor({ backgroundApi, drive = driveClient }: ServiceOptions & { drive?: DriveClient }) {
    super({ backgroundApi })
    this.drive = drive
    this.index = createBackupIndex({
      drive,
      findIndexIdElsewhere: async () =>
        (await backgroundApi.serviceCloudBackupV2.androidGetManifest()).googleDriveLegacyMetaDataFileId,
    })
  }

  // The user's drive.

  @backgroundMethod()
  async getCloudAvailable(): Promise<boolean> {
    return (await this.drive.getStatus()) !== 'unsupported'
  }

  @backgroundMethod()
  async loginIfNeeded(showSignInDialog: boolean): Promise<void> {
    const isSignedIn =
      (await this.drive.isAvailable()) ||
      (showSignInDialog && (await this.backgroundApi.serviceCloudBackupV2.loginCloudIfNeed()))
    if (!isSignedIn) throw new KelvraLocalError('Sign in action cancelled')
  }

  @backgroundMethod()
  async logoutFromGoogleDrive(): Promise<void> {
    await this.drive.signOut()
  }

  /** False if backups have just ended, as nobody is signed in any more. Being offline ends nothing. */
  @backgroundMethod()
  async checkCloudBackupStatus(): Promise<boolean> {
    const { isEnabled, isInProgress } = await cloudBackupPersistAtom.get()
    // Left by an app that was closed meanwhile.
    if (isInProgress && !this.backingUp.isLocked()) await this.setState({ isInProgress: false })
    if (!isEnabled || (await this.drive.isAvailable())) return true
    await this.setCloudBackupEnabled({ isEnabled: false })
    await this.logoutFromGoogleDrive()
    this.backgroundApi.serviceApp.showToast({
      method: 'error',
      title: appLocale.intl.formatMessage({ id: ETranslations.backup_turned_off }),
      message: appLocale.intl.formatMessage({ id: ETranslations.backup_turned_off_desc }),
    })
    return false
  }

  @backgroundMethod()
  async setCloudBackupEnabled({ isEnabled }: { isEnabled: boolean }): Promise<void> {
    if (!isEnabled) clearTimeout(this.autoBackupTimer)
    // The first one may fail, or end with the app. Without a change of the wallets, no other would follow.
    await this.setState({ isEnabled, ...(isEnabled && { isDue: true }) })
  }

  private setState(change: Partial<Awaited<ReturnType<typeof cloudBackupPersistAtom.get>>>) {
    return cloudBackupPersistAtom.set((state) => ({ ...state, ...change }))
  }

  // What lies there. A list that can't be read rejects: it is never taken for an empty one.

  @backgroundMethod()
  async getMetaDataFromCloud(): Promise<LegacyBackupEntry[]> {
    return JSON.parse(await this.getDataFromCloud(INDEX_FILE_NAME))
  }

  /** The newest of each phone, the newest first. */
  @backgroundMethod()
  async getBackupDeviceList(): Promise<LegacyBackupEntry[]> {
    const newest = new Map<string, LegacyBackupEntry>()
    for (const entry of await this.getMetaDataFromCloud()) {
      const { deviceName, osName } = entry.deviceInfo
      const key = `${deviceName}_${osName}`
      if (entry.backupTime > (newest.get(key)?.backupTime ?? -Infinity)) newest.set(key, entry)
    }
    return [...newest.values()].toSorted(newestFirst(({ backupTime }) => backupTime))
  }

  @backgroundMethod()
  async downloadMetadataFile(): Promise<string> {
    return JSON.stringify(await this.index.read())
  }

  async getDataFromCloud(filename: string): Promise<string> {
    const user = await this.drive.getUserInfo()
    return this.readText({ filename, userId: user?.user.id })
  }

  private readonly readText = memoize(
    async ({ filename }: { filename: string; userId: string | undefined }): Promise<string> => {
      if (filename === INDEX_FILE_NAME) return this.downloadMetadataFile()
      const entry = (await this.getMetaDataFromCloud()).find((other) => other.filename === filename)
      const fileId = entry?.fileId ?? (await this.drive.getFileObject({ fileName: filename }))?.id
      const file = fileId ? await this.drive.downloadFile({ fileId }) : undefined
      if (!file) {
        throw new KelvraLocalError(appLocale.intl.formatMessage({ id: ETranslations.backup_not_there }))
      }
      return file.content
    },
    { maxAge: getTimeDurationMs({ minute: 1 }), max: 50 },
  )

  @backgroundMethod()
  async getBackupDetails(filename: string): Promise<LegacyBackupDetails> {
    const backup = await this.readBackup(filename)
    if (!backup) {
      throw new KelvraLocalError(appLocale.intl.formatMessage({ id: ETranslations.backup_damaged }))
    }
    const { contacts, discoverBookmarks = [] } = backup.publicData
    const listed = (await this.getMetaDataFromCloud()).find((entry) => entry.filename === filename)
    return {
      ...describeLegacyBackup({ backup, filename }),
      ...(listed && { backupTime: listed.backupTime }),
      contactCount: Object.keys(contacts).length,
      bookmarkCount: discoverBookmarks.length,
      hasPlainPhrases: Object.values(backup.privateData.credentials).some(readPlainPhrase),
    }
  }

  private async readBackup(filename: string): Promise<LegacyBackup | undefined> {
    return readLegacyBackup(await this.getDataFromCloud(filename))
  }

  // Backups come.

  /** After each change of what they hold. Most changes come in bursts. */
  requestAutoBackup = markBackgroundMethod(
    debounce(() => void this.runUnasked(() => this.planAutoBackup()), burstMs),
  )

  /** The lock or the app's end may have come before it. */
  @backgroundMethod()
  async resumeAutoBackup(): Promise<void> {
    if ((await cloudBackupPersistAtom.get()).isDue) this.requestAutoBackup()
  }

  private runUnasked(run: () => Promise<void>): Promise<void> {
    return runAndLogFailure('No automatic backup could be made', async () => {
      try {
        await run()
      } catch (error) {
        if (error instanceof CloudDriveRefused || error instanceof CloudDriveLostFile) this.tellRefusal(error)
        throw error
      } finally {
        await this.checkCloudBackupStatus()
      }
    })
  }

  /**
   * Tells why a backup failed, as when the drive is full. Each change and each unlock tries again, but needn't say so
   * again.
   */
  private tellRefusal(error: Error): void {
    if (Math.abs(Date.now() - this.refusalToldAt) < pauseMs) return
    this.refusalToldAt = Date.now()
    this.backgroundApi.serviceApp.showToast({
      method: 'error',
      title: appLocale.intl.formatMessage({ id: ETranslations.backup_automatic_failed }),
      message: getErrorText(error),
    })
  }

  private async planAutoBackup(): Promise<void> {
    if (!(await cloudBackupPersistAtom.get()).isEnabled) return
    this.changes += 1
    await this.setState({ isDue: true })
    if (await this.backgroundApi.serviceV4Migration.isAtMigrationPage()) return
    const { time, backups } = await this.readOwnBackups()
    const times = backups.flatMap(({ isManualBackup, backupTime }) =>
      // A backup from the future, by a drive whose clock was wrong, would put off all others.
      isManualBackup || backupTime > time + pauseMs ? [] : backupTime,
    )
    if (times.length === 0) {
      await this.backupNow(false)
      return
    }
    const waitMs = Math.min(Math.max(pauseMs - (time - Math.max(...times)), 0), pauseMs)
    clearTimeout(this.autoBackupTimer)
    this.autoBackupTimer = setTimeout(
      () => void this.runUnasked(() => this.autoCreateAndRemoveBackup()),
      waitMs,
    )
  }

  /** Older apps left out which phone a backup is from: such ones are nobody's own. */
  private async readOwnBackups() {
    return this.index.readByDriveTime(await this.backgroundApi.serviceSetting.getInstanceId())
  }

  /** Where this phone has lost wallets or recipients, only earlier backups may still have them. */
  async keepEarlierBackups(): Promise<void> {
    await this.setState({ hasLost: true })
  }

  /** The drive can't always be reached when something gets lost, and only it knows the time. */
  private async settleKeptBackups(): Promise<void> {
    const { hasLost, keptUntil } = await cloudBackupPersistAtom.get()
    if (!hasLost) return
    const { backups } = await this.readOwnBackups()
    const times = backups.map(({ backupTime }) => backupTime)
    await this.setState({ hasLost: false, keptUntil: Math.max(keptUntil, ...times) })
  }

  async autoCreateAndRemoveBackup(): Promise<void> {
    await this.settleKeptBackups()
    if (!(await this.makeBackup({ isManualBackup: false }))) return
    // What is lost may show only while a backup is made.
    await this.settleKeptBackups()
    const { keptUntil } = await cloudBackupPersistAtom.get()
    const { time, backups } = await this.readOwnBackups()
    const outdated = filterWillRemoveBackupList(
      backups.filter(({ backupTime }) => backupTime > keptUntil),
      time,
    )
    if (outdated.length > 0) await this.removeAll(outdated)
  }

  @backgroundMethod()
  async backupNow(isManualBackup = true): Promise<void> {
    try {
      await this.backupNowLegacy(isManualBackup)
    } finally {
      // That a sign-in ran out shows only when it is used.
      await this.checkCloudBackupStatus()
    }
  }

  @backgroundMethod()
  async backupNowLegacy(isManualBackup = true): Promise<void> {
    await this.makeBackup({ isManualBackup })
  }

  /** False where none was due. An automatic one asks nobody for the password. */
  private async makeBackup({ isManualBackup }: { isManualBackup: boolean }): Promise<boolean> {
    const { backgroundApi, drive, index } = this
    const { servicePassword } = backgroundApi
    if (!(await cloudBackupPersistAtom.get()).isEnabled) {
      // Whoever asked for it would believe that there is one.
      if (isManualBackup) {
        throw new KelvraLocalError(appLocale.intl.formatMessage({ id: ETranslations.backup_turned_off }))
      }
      return false
    }
    const password =
      servicePassword.getCachedPassword() ??
      (isManualBackup ? (await servicePassword.promptPasswordVerify()).password : undefined)
    if (!password) return false
    await this.backingUp.runExclusive(async () => {
      const { changes } = this
      await this.setState({ isInProgress: true })
      try {
        await createBackup({ backgroundApi, drive, index, isManualBackup, password })
        // What has changed meanwhile isn't in it.
        if (changes === this.changes) await this.setState({ isDue: false })
      } finally {
        this.readText.clear()
        await this.setState({ isInProgress: false })
      }
    })
    return true
  }

  // … and go.

  @backgroundMethod()
  async removeBackup(filename: string): Promise<void> {
    await this.backgroundApi.serviceCloudBackupV2.confirmDeletion()
    await this.removeAll([{ filename }])
  }

  private async removeAll(backups: Parameters<BackupIndex['remove']>[0]): Promise<void> {
    try {
      await this.index.remove(backups)
    } finally {
      this.readText.clear()
    }
  }

  /** Without a password, today's is tried. The caller opens a password session around it. */
  @backgroundMethod()
  async restoreBackup({
    filename,
    remotePassword,
  }: {
    filename: string
    /** Encoded. */
    remotePassword?: string
  }): Promise<LegacyRestore> {
    const { backgroundApi } = this
    const checkIsWanted = backgroundApi.serviceVudadTransfer.watchForCancel()
    const backup = await this.readBackup(filename)
    return restoreBackup({ backgroundApi, backup, checkIsWanted, remotePassword })
  }

  maybeConvertBackupPrivateData = maybeConvertBackupPrivateData

  // For the other scheme, which keeps this one's list in sight.

  async touchLegacyMetaDataFile(): Promise<void> {
    await this.index.change(([first, ...others]) =>
      first ? [{ ...first, refreshTime: Date.now() }, ...others] : [],
    )
    this.readText.clear()
  }

  getGoogleDriveMetadataFileObject(): Promise<DriveFile | undefined> {
    return this.drive.getFileObject({ fileName: INDEX_FILE_NAME })
  }
}
