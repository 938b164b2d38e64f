/*
 * Builds a backup of this phone's data, uploads it under a new name, reads it back and only then
 * enters it in the list. The upload starts once the data has turned out to hold something and
 * backups are still enabled. From there on, a failure removes the file again and is passed on to
 * the caller.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { cloudBackupPersistAtom } from '@background/states/atoms'
import { CloudDriveLostFile, KelvraLocalError } from '@shared/errors'
import { generateUUID } from '@shared/helpers/generateUUID'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { deviceInfo } from '@shared/platformEnv/deviceInfo'
import type { DriveClient } from '../drive/createDriveClient'
import type { BackupIndex } from './createBackupIndex'
import { getDataForBackup } from './getDataForBackup'
import { describeLegacyBackup, isAvailableBackupWithBackup } from './legacyBackup'
import type { LegacyBackup } from './legacyBackup'

/** What can't get into the list leaves the drive again. */
export async function createBackup({
  backgroundApi,
  drive,
  index,
  isManualBackup,
  password,
}: {
  backgroundApi: BackgroundApi
  drive: DriveClient
  index: BackupIndex
  isManualBackup: boolean
  /** Encoded. */
  password: string
}): Promise<void> {
  const { os, displayName = 'unknown' } = await deviceInfo.getDeviceInfo()
  const backup: LegacyBackup = {
    backupTime: Date.now(),
    deviceInfo: { osName: os.name ?? 'unknown', deviceName: displayName },
    isManualBackup,
    instanceId: await backgroundApi.serviceSetting.getInstanceId(),
    ...(await getDataForBackup({ backgroundApi, password })),
  }
  if (!isAvailableBackupWithBackup(backup.publicData)) {
    const id = ETranslations.backup_no_content_available_for_backup
    throw new KelvraLocalError(appLocale.intl.formatMessage({ id }))
  }
  // It may have waited for an earlier one, and whoever holds the unlocked phone signed in to a drive of their own.
  if (!(await cloudBackupPersistAtom.get()).isEnabled) {
    throw new KelvraLocalError(appLocale.intl.formatMessage({ id: ETranslations.backup_turned_off }))
  }

  // The index recognises a backup that its list lacks by a UUID as the file name. Under a name of
  // another shape, such a file would be overlooked.
  const filename = generateUUID()
  let fileId: string | undefined
  try {
    const content = JSON.stringify(backup)
    const uploaded = await drive.uploadFile({ fileName: filename, content })
    fileId = uploaded.fileId
    // Earlier ones are pruned for it.
    if ((await drive.downloadFile({ fileId }))?.content !== content) throw new CloudDriveLostFile()
    const entry = describeLegacyBackup({ backup, filename, fileId })
    // The change reads the drive anew and may already have found the new file by its name and
    // described it. Without the filter, the backup would then stand in the list twice.
    await index.change((entries) => [...entries.filter((other) => other.filename !== filename), entry])
  } catch (error) {
    // Where the upload failed before it gave an id, the file is looked up by its name. An entry
    // goes too, as a write to several lists may have stopped after the first.
    await runAndLogFailure('A failed backup could not be removed', () => index.remove([{ filename, fileId }]))
    throw error
  }
}
