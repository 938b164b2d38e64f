/** What the list says of one backup. */
export type LegacyBackupEntry = {
  filename: string
  /** The drive finds new files by it before it finds their names. Older apps left it out. */
  fileId?: string
  isManualBackup: boolean
  deviceInfo: { osName: string; deviceName: string }
  /** Milliseconds, here and below. */
  backupTime: number
  appVersion: string
  walletCount: number
  accountCount: number
  /** Of the app that made it: two phones of one model look alike. */
  instanceId?: string
  refreshTime?: number
}

/** What can be told of a backup without its password. */
export type LegacyBackupDetails = LegacyBackupEntry & {
  contactCount: number
  bookmarkCount: number
  /** Its phrases come back with any passcode, its keys only with its own. */
  hasPlainPhrases: boolean
}
