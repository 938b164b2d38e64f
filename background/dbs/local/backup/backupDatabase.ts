import type { ObjectDatabase, ObjectDatabasePort } from '@platform/ports/objectDatabase'
import { EIndexedDBBucketNames } from '../records/EIndexedDBBucketNames'
import { INDEXED_DB_NAME } from '../records/indexedDbSettings'
import { localDbSchemas } from '../records/localDbSchemas'
import { LOCAL_DB_VERSION } from '../records/localDbVersion'
import type { AccountBucketRecords } from './AccountBucketRecords'

type BackupRecords = AccountBucketRecords & {
  /** One record, written with all others: when they were copied. */
  Backup: { id: string; madeAt: number }
}

export type BackupDatabase = ObjectDatabase<BackupRecords>

const bucket = EIndexedDBBucketNames.backupAccount

export const backupPlace = { name: INDEXED_DB_NAME(bucket), bucket }

const { Account, CloudSyncItem, Context, Credential, Device, IndexedAccount, Wallet } = localDbSchemas

/** Only the tab that has the wallets gets here, so it may take the copy from any other. */
export const openBackupDatabase = ({
  objectDatabase,
}: {
  objectDatabase: ObjectDatabasePort
}): Promise<BackupDatabase> =>
  objectDatabase.open<BackupRecords>({
    ...backupPlace,
    version: LOCAL_DB_VERSION,
    stores: {
      Account,
      CloudSyncItem,
      Context,
      Credential,
      Device,
      IndexedAccount,
      Wallet,
      Backup: { fields: { id: { type: 'text' }, madeAt: { type: 'integer' } } },
    },
    takeOver: true,
  })
