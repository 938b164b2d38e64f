import { platformEnv } from '@shared/platformEnv/platformEnv'
import { EIndexedDBBucketNames } from './EIndexedDBBucketNames'
import type { ELocalDBStoreNames } from './ELocalDBStoreNames'
import { LOCAL_DB_NAME, LOCAL_DB_VERSION } from './localDbVersion'

// For builds that keep a database for each bucket. This one has a single one, so all but the name is idle here.

export const IS_DB_BUCKET_SUPPORT = platformEnv.isRuntimeBrowser && 'storageBuckets' in navigator
export const ENABLE_INDEXEDDB_BUCKET = true

export const INDEXED_DB_VERSION = LOCAL_DB_VERSION
/** Their one database before there were buckets. */
export const LEGACY_INDEXED_DB_NAME = LOCAL_DB_NAME
export const INDEXED_DB_NAME = (bucketName: string): string => `${LOCAL_DB_NAME}-${bucketName.split('_')[0]}`

export const INDEXED_DB_BUCKET_PRESET_STORE_NAMES: Partial<
  Record<EIndexedDBBucketNames, ELocalDBStoreNames[]>
> = {
  [EIndexedDBBucketNames.account]: [
    'Account',
    'CloudSyncItem',
    'Context',
    'Credential',
    'Device',
    'IndexedAccount',
    'Wallet',
  ],
  [EIndexedDBBucketNames.address]: ['Address'],
  [EIndexedDBBucketNames.archive]: [
    'SignedMessage',
    'SignedTransaction',
    'ConnectedSite',
    'HardwareHomeScreen',
  ],
}
