/** Groups of stores. The phone keeps all of them in one database, where a bucket only labels a transaction. */
export enum EIndexedDBBucketNames {
  account = 'account_local-db_kelvra-bucket',
  backupAccount = 'backup-account_local-db_kelvra-bucket',
  address = 'address_local-db_kelvra-bucket',
  archive = 'archive_local-db_kelvra-bucket',
}

export const INDEXED_BUCKET_NAME_BACKUP_PREFIX = 'backup-'
