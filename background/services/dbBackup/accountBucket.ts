import { isSameRecord } from '@platform/objectDatabase/records'
import type { ObjectReader, WriteTransaction } from '@platform/ports/objectDatabase'
import { DB_MAIN_CONTEXT_ID } from '@shared/constants/localDb'
import { HYPERLIQUID_AGENT_CREDENTIAL_PREFIX } from '@shared/constants/perps'
import { KelvraLocalError } from '@shared/errors'
import { accountBucketStores } from '@background/dbs/local/backup/AccountBucketRecords'
import type {
  AccountBucketRecords,
  AccountBucketStore,
} from '@background/dbs/local/backup/AccountBucketRecords'
import { isPasswordMarker } from '@background/dbs/local/context/checkPassword'
import { migrateAccountBucketRecords } from './migrateAccountBucketRecords'

type Reader = ObjectReader<AccountBucketRecords>

/** For imported keys, watched addresses and outside wallets; they come with the database. */
const singletonWallets = 3

export const hasWallets = (db: Reader): boolean =>
  db.count({ store: 'Account' }) > 0 || db.count({ store: 'Wallet' }) > singletonWallets

/** As after the first start. Who has removed all wallets still has a password. */
const isUnused = (db: Reader): boolean => {
  const context = db.get({ store: 'Context', id: DB_MAIN_CONTEXT_ID })
  return !hasWallets(db) && !(context && isPasswordMarker(context.verifyString))
}

/** Of phrases and private keys. The exchange's agents come and go without the copy. */
export const getSecretIds = (db: Reader) =>
  db.getIds({ store: 'Credential' }).filter((id) => !id.startsWith(HYPERLIQUID_AGENT_CREDENTIAL_PREFIX))

/**
 * Whether only the copy still has wallets. Not only an empty database has lost some: cut-off files are read as they were
 * earlier. One that has secrets of its own has gone on since then, and replacing it would lose those.
 */
export function hasLostWallets({ db, backup }: { db: Reader; backup: Reader }): boolean {
  if (isUnused(db)) return hasWallets(backup)
  const has = (reader: Reader) => (id: string) => reader.get({ store: 'Credential', id }) !== undefined
  return !getSecretIds(backup).every(has(db)) && getSecretIds(db).every(has(backup))
}

/**
 * Afterwards a database holds what another one does, and nothing else. Only what differs is written: with thousands of
 * accounts all else would hold up the screen.
 */
export function replaceAccountBucket({
  tx,
  from,
  to,
}: {
  /** Of the database `to`. */
  tx: WriteTransaction<AccountBucketRecords>
  from: Reader
  to: Reader
}): void {
  const changed = <Name extends AccountBucketStore>(store: Name) =>
    from.getAll({ store }).filter((record) => !isSameRecord(record, to.get({ store, id: record.id })))

  for (const store of accountBucketStores) {
    const removed = to.getIds({ store }).filter((id) => !from.get({ store, id }))
    for (const id of removed) tx.remove({ store, id })
  }
  migrateAccountBucketRecords({
    tx,
    records: {
      cloudSyncItem: changed('CloudSyncItem'),
      context: changed('Context'),
      credential: changed('Credential'),
      device: changed('Device'),
      wallet: changed('Wallet'),
      indexedAccount: changed('IndexedAccount'),
      account: changed('Account'),
    },
  })
  const incomplete = accountBucketStores.filter((store) => tx.count({ store }) !== from.count({ store }))
  if (incomplete.length > 0) throw new KelvraLocalError(`Not all was copied: ${incomplete.join(', ')}`)
}
