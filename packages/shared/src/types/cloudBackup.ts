import type { CloudDriveUser } from '@platform/ports/cloudDrive'
import type { SelectedTransferData } from '@shared/types/selectedTransferData'
import type { TransferData, TransferPublicData } from '@shared/types/transferData'
import type { TransferImportError } from '@shared/types/transferImport'

/** The content of one backup file. The drive's owner and its operator can read all but the private part. */
export type CloudBackupPayload = Omit<TransferData, 'privateData'> & {
  /** Base64. */
  privateDataEncrypted: string
}

export type CloudBackupManifestItem = Omit<TransferPublicData, 'walletDetails' | 'dataTime'> & {
  /** Milliseconds. Missing where the backup is invalid. */
  dataTime?: number
  /** The file's id on the drive. */
  recordID: string
  fileName: string
}

/** Lists the backups of all the user's phones. */
export type CloudBackupManifest = {
  /** The newest first. */
  items: CloudBackupManifestItem[]
  total: number
  /** Tells whether a backup password is the right one. */
  backupPasswordVerify?: { content: string }
  /** The index of the older kind of backups. */
  googleDriveLegacyMetaDataFileId?: string
}

export type CloudBackupFile = { payload: CloudBackupPayload; content: string }

export type CloudAccountInfo = {
  /** Empty while nobody is signed in. */
  userId: string
  googleDrive: {
    email: string
    userInfo: CloudDriveUser | null
    googlePlayServiceAvailable: boolean
  }
}

export type CloudBackupRestoreResult = {
  /** False only for one that was cancelled. */
  success: boolean
  /** What is missing all the same. */
  errorsInfo: TransferImportError[]
  transferData: TransferData
  selectedTransferData: SelectedTransferData
}
