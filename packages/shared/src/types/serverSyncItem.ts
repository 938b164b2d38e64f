/** One piece of wallet metadata as the membership server keeps it. */
export type ServerSyncItem = {
  /** Tells the server nothing of what the item describes. */
  key: string
  /** Newer versions of the app may have types that this one doesn't know. */
  dataType: string
  data: string
  /** Milliseconds since 1970. */
  dataTimestamp?: number
  isDeleted: boolean
  pwdHash: string
}
