/*
 * Copies the records of an account bucket into a database, store by store, within a write
 * transaction that the caller provides. A record that is refused doesn't stop the rest: the older
 * one under its id is put back, and the copying goes on. The reports come back in the order in
 * which the stores were filled.
 */
import type { WriteTransaction } from '@platform/ports/objectDatabase'
import type {
  AccountBucketRecords,
  AccountBucketStore,
} from '@background/dbs/local/backup/AccountBucketRecords'

type Transaction = WriteTransaction<AccountBucketRecords>

type Records<Name extends AccountBucketStore> = readonly AccountBucketRecords[Name][]

/** What arrived in one store. */
type RecordsCopyReport = {
  name: AccountBucketStore
  recordsCount: number
  /** Those that were there before included. */
  storeCount: number
  flag: '✅' | '❌'
}

type AccountBucketRecordSet = {
  cloudSyncItem: Records<'CloudSyncItem'>
  context: Records<'Context'>
  credential: Records<'Credential'>
  device: Records<'Device'>
  wallet: Records<'Wallet'>
  indexedAccount: Records<'IndexedAccount'>
  account: Records<'Account'>
}

/** A record takes the place of an older one. One that the store refuses shows in the report only. */
export function migrateRecords<Name extends AccountBucketStore>({
  records,
  tx,
  name,
}: {
  records: Records<Name>
  tx: Transaction
  name: Name
}): RecordsCopyReport {
  for (const record of records) {
    // Kept in hand, since it has to leave the store before the new record can be added under the
    // same id.
    const older = tx.get({ store: name, id: record.id })
    if (older) tx.remove({ store: name, id: record.id })
    try {
      tx.add({ store: name, record })
    } catch {
      // Without this, a refused record would also cost the one that it was to replace.
      if (older) tx.add({ store: name, record: older })
    }
  }
  const storeCount = tx.count({ store: name })
  const recordsCount = records.length
  // The flag compares totals: three records over a stored one with a shared id give 3 and 3, so ✅;
  // two beside an unrelated one give 3 and 2, so ❌, though both arrived.
  return { name, recordsCount, storeCount, flag: storeCount === recordsCount ? '✅' : '❌' }
}

export const migrateAccountBucketRecords = ({
  tx,
  records,
}: {
  tx: Transaction
  records: AccountBucketRecordSet
}): RecordsCopyReport[] => [
  migrateRecords({ tx, name: 'CloudSyncItem', records: records.cloudSyncItem }),
  migrateRecords({ tx, name: 'Context', records: records.context }),
  migrateRecords({ tx, name: 'Credential', records: records.credential }),
  migrateRecords({ tx, name: 'Device', records: records.device }),
  migrateRecords({ tx, name: 'Wallet', records: records.wallet }),
  migrateRecords({ tx, name: 'IndexedAccount', records: records.indexedAccount }),
  migrateRecords({ tx, name: 'Account', records: records.account }),
]
