import type { ServerSyncItem } from './serverSyncItem'

/** Which versions a device has. */
export type SyncCheck = {
  localData: Pick<ServerSyncItem, 'key' | 'dataType' | 'dataTimestamp'>[]
  nonce: number
  /** The master password that the device's items are sealed under. */
  pwdHash: string
  /** Of these types the device doesn't want to hear of items that it lacks. */
  onlyCheckLocalDataType: string[]
}

export type SyncCheckReply = {
  /** Keys of what the server lacks, or has in an older version. */
  obsoleted: string[]
  /** What the device lacks. */
  diff: ServerSyncItem[]
  /** Newer versions of what the device has, deletions among them. */
  updated: ServerSyncItem[]
  /** Keys of deletions that the server has no version of. */
  deleted: string[]
  /** In milliseconds. */
  serverTime?: number
  pwdHash?: string
}

export type SyncDownload = { includeDeleted: boolean; start?: number; limit?: number; pwdHash: string }

/** Changes; or, as a flush, a new master password with everything that is sealed under it. */
export type SyncUpload = {
  localData: ServerSyncItem[]
  /** Empty in a flush that leaves nothing. */
  pwdHash: string
} & (
  | { isFlush: false }
  | {
      isFlush: true
      lock?: ServerSyncItem
      /** What the member's `pwdHash` was: another device may have set a master password meanwhile. */
      expectedPwdHash: string
    }
)
