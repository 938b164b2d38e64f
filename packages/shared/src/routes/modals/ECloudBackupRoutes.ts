/**
 * Names the pages from the backup home down to one backup. The detail page is given a file name,
 * not the backup's content.
 */
export enum ECloudBackupRoutes {
  CloudBackupHome = 'CloudBackupHome',
  CloudBackupList = 'CloudBackupList',
  CloudBackupDetail = 'CloudBackupDetail',
}

export type CloudBackupParamList = {
  [ECloudBackupRoutes.CloudBackupHome]: undefined
  /** The backups of one device. */
  [ECloudBackupRoutes.CloudBackupList]: { deviceInfo: { osName: string; deviceName: string } }
  [ECloudBackupRoutes.CloudBackupDetail]: { filename: string }
}
