/*
 * Puts each backup on the user's Google Drive as a file of its own, and keeps a manifest beside
 * them with the list of backups and a proof of the backup password. A write uploads the file first
 * and adds its entry to the manifest afterwards. If the entry fails, the file's id goes into a
 * set, and each later look at the manifest tries again to delete what is in that set before it
 * reads. Payloads come with their private part already encrypted, so the password proof is all
 * that gets encrypted here.
 */
import { decryptStringAsync, encryptStringAsync } from '@secret/index'
import { KelvraLocalError } from '@shared/errors'
import { generateUUID } from '@shared/helpers/generateUUID'
import { stableStringify } from '@shared/helpers/stableStringify'
import { ETranslations } from '@shared/locale/ETranslations'
import type {
  CloudAccountInfo,
  CloudBackupFile,
  CloudBackupManifest,
  CloudBackupPayload,
} from '@shared/types/cloudBackup'
import { runAndLogFailure } from '../../../api/runAndLogFailure'
import type { DriveClient, DriveFile } from '../drive/createDriveClient'
import { buildBackupFileName, createManifestStore, manifestFileName } from './createManifestStore'
import { describeBackup, readBackupFile } from './readManifest'

// Never to change: stored backups rest on both.
const CLOUD_BACKUP_PASSWORD_SALT = '3E7D0F52-8C1B-4A6E-9D2F-5B0C71E4A8D6'
/**
 * A known text that `setBackupPassword` encrypts and `verifyBackupPassword` expects back, so the
 * manifest can prove a password without holding it.
 */
const BACKUP_PASSWORD_VERIFY_TEXT = 'kelvra-backup-password/6A1D94C3-72BE-4F08-95E1-C8D03B7F2A56'

/** Backups of the older kind, which lie beside these. */
type LegacyBackups = {
  touchLegacyMetaDataFile: () => Promise<void>
  getGoogleDriveMetadataFileObject: () => Promise<Pick<DriveFile, 'id'> | undefined>
}

/** Keeps one file for each backup, and a manifest that lists them and knows the backup password. */
export class GoogleDriveBackupProvider {
  private readonly drive: DriveClient
  private readonly legacyBackups: LegacyBackups
  private readonly manifest: ReturnType<typeof createManifestStore>
  /** What the drive couldn't be told to delete. */
  private readonly failedBackups = new Set<string>()

  constructor({ drive, legacyBackups }: { drive: DriveClient; legacyBackups: LegacyBackups }) {
    this.drive = drive
    this.legacyBackups = legacyBackups
    this.manifest = createManifestStore({ drive })
  }

  /**
   * Throws a different key for each of the two states, so that a screen can offer a sign-in for
   * one of them. Any other status passes.
   */
  async checkAvailability(): Promise<void> {
    const status = await this.drive.getStatus()
    if (status === 'unsupported') {
      throw new KelvraLocalError({
        message: 'Google Drive backup is only supported on iOS/Android/Desktop',
        key: ETranslations.google_play_services_not_available_desc,
      })
    }
    if (status === 'signedOut') {
      throw new KelvraLocalError({
        message: 'Google Drive is not available. Please sign in to your Google account.',
        key: ETranslations.backup_drive_sign_in_ended,
      })
    }
  }

  async getCloudAccountInfo(): Promise<CloudAccountInfo> {
    // Nobody signed in gives an empty `userId` instead of an error; `buildFullBackupPassword` in
    // the service relies on that to refuse.
    const user = (await this.drive.getUserInfo())?.user
    // A user who is signed out still counts as having Play services; `unsupported` alone makes
    // this false.
    const googlePlayServiceAvailable = (await this.drive.getStatus()) !== 'unsupported'
    return {
      userId: user?.id ?? '',
      googleDrive: { email: user?.email ?? '', userInfo: user ?? null, googlePlayServiceAvailable },
    }
  }

  async prepareEncryptionKey({ password }: { password: string }): Promise<string> {
    const info = await this.drive.getUserInfo()
    if (!info) {
      throw new KelvraLocalError({
        message: 'Failed to get Google user information',
        key: ETranslations.backup_drive_sign_in_ended,
      })
    }
    if (!password) throw new KelvraLocalError('Password is required for Google Drive backup')
    return `${info.user.id}___${password}`
  }

  /** Backups that are there already keep theirs. */
  async setBackupPassword({ password }: { password: string }): Promise<{ recordID: string }> {
    if (!password) throw new KelvraLocalError('Password is required for backup setPassword')
    // The account's id has no part in this password, unlike the one that encrypts the backups
    // themselves.
    const content = await encryptStringAsync({
      data: BACKUP_PASSWORD_VERIFY_TEXT,
      dataEncoding: 'utf8',
      password: password + CLOUD_BACKUP_PASSWORD_SALT,
      allowRawPassword: true,
    })
    const legacyId = await this.findLegacyIndex()
    // The order of the spreads matters: an id the manifest already holds wins over the one just
    // found, while the new proof replaces the old one. Without a legacy index the first spread
    // adds nothing.
    const recordID = await this.manifest.change((manifest) => ({
      ...(legacyId && { googleDriveLegacyMetaDataFileId: legacyId }),
      ...manifest,
      backupPasswordVerify: { content },
    }))
    return { recordID }
  }

  private async findLegacyIndex(): Promise<string | undefined> {
    try {
      return (await this.legacyBackups.getGoogleDriveMetadataFileObject())?.id
    } catch {
      // Only a help for reading older backups.
      return undefined
    }
  }

  /** Most wrong passwords reject with `IncorrectPassword`. */
  async verifyBackupPassword({ password }: { password: string }): Promise<boolean> {
    if (!password) throw new KelvraLocalError('Password is required for backup verifyPassword')
    const { backupPasswordVerify } = await this.getManifest()
    // No password set is an error and not `false`, so that a caller can tell it from a wrong
    // password.
    if (!backupPasswordVerify) throw new KelvraLocalError('backup password not set before backup')
    const text = await decryptStringAsync({
      data: backupPasswordVerify.content,
      resultEncoding: 'utf8',
      password: password + CLOUD_BACKUP_PASSWORD_SALT,
      allowRawPassword: true,
    })
    // A wrong password now and then decrypts to some other text without an error; this comparison
    // turns that into `false`.
    return text === BACKUP_PASSWORD_VERIFY_TEXT
  }

  async backupData(payload: CloudBackupPayload): Promise<{ recordID: string; content: string }> {
    await this.checkAvailability()
    const fileName = buildBackupFileName(generateUUID())
    // The exact text is returned as well, since `checkBackup` compares it with what the drive
    // gives back.
    const content = stableStringify(payload)
    // Uploaded before the manifest changes, so that no entry points to a file that was never
    // stored. The drive's file id becomes the backup's `recordID`.
    const { fileId: recordID } = await this.drive.uploadFile({ fileName, content })
    try {
      await this.appendToManifest({ payload, fileID: recordID, fileName })
    } catch (error) {
      // Not awaited, so the caller gets the original error at once, whatever becomes of the
      // deletion.
      void this.removeFailedBackup(recordID)
      throw error
    }
    void runAndLogFailure('The index of older backups stays as it is', () =>
      this.legacyBackups.touchLegacyMetaDataFile(),
    )
    return { recordID, content }
  }

  /** Nothing of a file that is gone or is no backup. */
  async downloadData({ recordId: fileId }: { recordId: string }): Promise<CloudBackupFile | null> {
    await this.checkAvailability()
    const file = await this.drive.downloadFile({ fileId })
    return file ? readBackupFile(file.content) : null
  }

  /**
   * The manifest also picks up backup files that have no entry yet, so a failed one must be
   * deleted first or it would show up as a backup.
   */
  async getManifest(): Promise<CloudBackupManifest> {
    await this.removeFailedBackups()
    return this.manifest.read()
  }

  async appendToManifest({
    payload,
    fileID: recordID,
    fileName,
  }: {
    payload: CloudBackupPayload
    fileID: string
    fileName: string
  }): Promise<void> {
    const item = describeBackup({ payload, recordID, fileName })
    // Within `backupData` this comes after the upload, so a payload without public data has its
    // file removed again.
    if (!item) throw new KelvraLocalError('Payload publicData not found')
    // An entry with the same `recordID` is taken out before the new one goes in front, so adding a
    // backup twice lists it once.
    await this.manifest.change(({ items, ...others }) => ({
      ...others,
      items: [item, ...items.filter((other) => other.recordID !== recordID)],
    }))
  }

  /**
   * Deletes just the file found under the manifest's name; the backup files stay on the drive.
   */
  async removeManifestFile(): Promise<void> {
    const file = await this.drive.getFileObject({ fileName: manifestFileName })
    if (!file) throw new KelvraLocalError('GoogleDriveBackup Manifest file not found')
    await this.drive.deleteFile({ fileId: file.id })
  }

  /** The file goes first: a refusal leaves all as it was, and an entry without its file is dropped by the next look. */
  async deleteBackup({
    recordId,
    skipManifestUpdate = false,
  }: {
    recordId: string
    skipManifestUpdate?: boolean
  }): Promise<void> {
    await this.checkAvailability()
    await this.drive.deleteFile({ fileId: recordId })
    // Leaves the entry in place for a caller that doesn't want the manifest written now.
    if (skipManifestUpdate) return
    await runAndLogFailure('The entry of a deleted backup stays for now', () =>
      this.manifest.change(({ items, ...others }) => ({
        ...others,
        items: items.filter(({ recordID }) => recordID !== recordId),
      })),
    )
  }

  /**
   * The id is noted before the first attempt, so if the drive can't be reached now, the next
   * `getManifest` tries again. The set lives in memory and ends with this provider.
   */
  removeFailedBackup(recordId: string): Promise<void> {
    this.failedBackups.add(recordId)
    return this.removeFailedBackups()
  }

  private async removeFailedBackups(): Promise<void> {
    // Deleting from a `Set` during its own loop is allowed in JavaScript; the remaining ids are
    // still visited.
    for (const recordId of this.failedBackups) {
      await runAndLogFailure('A failed backup stays on the drive', async () => {
        await this.deleteBackup({ recordId })
        // Reached only if the deletion went through; after an error the id stays for the next
        // attempt.
        this.failedBackups.delete(recordId)
      })
    }
  }
}
