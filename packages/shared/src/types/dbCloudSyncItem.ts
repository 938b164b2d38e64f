import type { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'

/** One piece of wallet metadata as the cloud sync carries it. */
export type DBCloudSyncItem = {
  /** The hash of `rawKey`. */
  id: string
  rawKey: string
  /** The payload as JSON text, once it is decrypted. */
  rawData?: string
  dataType: EVudadCloudSyncDataType
  /** The encrypted payload. */
  data?: string
  /** When the described object last changed, in milliseconds since 1970. */
  dataTime?: number
  /** The same, where `dataTime` is later because the item had to be sent once more. */
  changedAt?: number
  isDeleted: boolean
  /** The master password that the payload is encrypted for. */
  pwdHash: string
  /** The app's own data agrees with the item. */
  localSceneUpdated: boolean
  /** The server has a version of it, maybe an older one. */
  serverUploaded: boolean
}
