import type { ObjectDatabase, ObjectDatabasePort } from '@platform/ports/objectDatabase'
import { EIndexedDBBucketNames } from '../records/EIndexedDBBucketNames'
import { INDEXED_DB_NAME } from '../records/indexedDbSettings'
import { localDbSchemas } from '../records/localDbSchemas'
import { LOCAL_DB_VERSION } from '../records/localDbVersion'
import type { AccountBucketRecords } from './AccountBucketRecords'

type BackupRecords = AccountBucketRecords & {
  /**
   * One record, written with all others: when they were copied, and what the password's markers before theirs came to.
   * The markers themselves would let old passwords be tried out.
   */
  Backup: { id: string; madeAt: number; formerMarkers: string[] }
}

export type BackupDatabase = ObjectDatabase<BackupRecords>

const describePlace = (bucket: string) => ({ name: INDEXED_DB_NAME(bucket), bucket })

export const backupPlaces = {
  daily: describePlace(EIndexedDBBucketNames.backupAccount),
  /** For what a daily copy alone still had when the next one was made. */
  apart: describePlace(`apart-${EIndexedDBBucketNames.backupAccount}`),
}

export type BackupPlace = keyof typeof backupPlaces

const { Account, CloudSyncItem, Context, Credential, Device, IndexedAccount, Wallet } = localDbSchemas

/** Only the tab that has the wallets gets here, so it may take the copy from any other. */
export const openBackupDatabase = ({
  objectDatabase,
  place,
}: {
  objectDatabase: ObjectDatabasePort
  place: BackupPlace
}): Promise<BackupDatabase> =>
  objectDatabase.open<BackupRecords>({
    ...backupPlaces[place],
    version: LOCAL_DB_VERSION,
    stores: {
      Account,
      CloudSyncItem,
      Context,
      Credential,
      Device,
      IndexedAccount,
      Wallet,
      Backup: {
        fields: { id: { type: 'text' }, madeAt: { type: 'integer' }, formerMarkers: { type: 'textList' } },
      },
    },
    takeOver: true,
  })
