import type { LocalDbRecords } from '../records/LocalDbRecords'

/** What the daily copy holds, and in which order it is copied. */
export const accountBucketStores = [
  'CloudSyncItem',
  'Context',
  'Credential',
  'Device',
  'Wallet',
  'IndexedAccount',
  'Account',
] as const

export type AccountBucketStore = (typeof accountBucketStores)[number]

export type AccountBucketRecords = Pick<LocalDbRecords, AccountBucketStore>
