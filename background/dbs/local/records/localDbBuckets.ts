/*
 * Ties each store to one bucket and answers both ways: the bucket of a store, and the stores of a
 * bucket. The second table is derived from the first, so only the first is edited.
 */
import { KelvraLocalError } from '@shared/errors'
import { EIndexedDBBucketNames } from './EIndexedDBBucketNames'
import { ALL_LOCAL_DB_STORE_NAMES } from './ELocalDBStoreNames'
import type { ELocalDBStoreNames } from './ELocalDBStoreNames'
import { INDEXED_DB_NAME } from './indexedDbSettings'

const { account, address, archive } = EIndexedDBBucketNames

/**
 * Typed over all store names: a new store without a bucket doesn't compile.
 */
const bucketNames: Record<ELocalDBStoreNames, EIndexedDBBucketNames> = {
  Context: account,
  Credential: account,
  Wallet: account,
  Account: account,
  AccountDerivation: account,
  IndexedAccount: account,
  Device: account,
  Address: address,
  SignedMessage: archive,
  SignedTransaction: archive,
  ConnectedSite: archive,
  CloudSyncItem: account,
  HardwareHomeScreen: archive,
}

/**
 * No store belongs to backupAccount, so its list is empty rather than missing, while address gives
 * just Address.
 */
const storeNames = new Map(
  Object.values(EIndexedDBBucketNames).map((bucketName) => [
    bucketName,
    ALL_LOCAL_DB_STORE_NAMES.filter((storeName) => bucketNames[storeName] === bucketName),
  ]),
)

export const localDbBuckets = {
  getBucketNameByStoreName(storeName: ELocalDBStoreNames): EIndexedDBBucketNames {
    // A plain lookup would also find inherited names such as toString if an unchecked name came in
    // at run time.
    if (Object.hasOwn(bucketNames, storeName)) return bucketNames[storeName]
    throw new KelvraLocalError(`Unsupported indexedDB store name: ${String(storeName)}`)
  },
  getStoreNamesByBucketName: (bucketName: EIndexedDBBucketNames) => storeNames.get(bucketName),
  buildDbName: INDEXED_DB_NAME,
}
