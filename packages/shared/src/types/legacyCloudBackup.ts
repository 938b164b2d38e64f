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

export type LegacyBackupPart = 'wallets' | 'importedAccounts' | 'watchingAccounts' | 'contacts' | 'bookmarks'

/** What can be told of a backup without its password. */
export type LegacyBackupDetails = LegacyBackupEntry & {
  contactCount: number
  bookmarkCount: number
  /** What there is of each. Whoever can write to the drive may have made up those that aren't protected. */
  parts: { part: LegacyBackupPart; count: number; isProtected: boolean }[]
}
