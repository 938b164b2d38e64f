/*
 * Reads and changes the records of the old database, either directly or inside a write
 * transaction. The methods starting with tx take the reader or transaction as an argument, and the
 * plain ones call them with the database itself or with a transaction they open. Records travel as
 * pairs: callers who only read get the copy, while updaters get the live object. Updates and
 * removals both find their records through buildRecordPairsFromIds.
 */
import type { ObjectDatabase, ObjectReader, WriteTransaction } from '@platform/ports/objectDatabase'
import { KelvraLocalError, LocalDBRecordNotFoundError } from '@shared/errors'
import { copyRecord } from '../local/storage/copyRecord'
import type { EV4LocalDBStoreNames, V4DbRecords, V4StoredRecords } from './v4DbSchemas'

type Reader = ObjectReader<V4StoredRecords>
type V4Transaction = WriteTransaction<V4StoredRecords>

type Name = EV4LocalDBStoreNames
type InStore<N extends Name, Tx = Reader> = { tx: Tx; name: N }

/** A copy to keep, and the transaction's own object: what changes in that one is stored. */
type RecordPair<N extends Name> = [record: V4DbRecords[N], live: V4StoredRecords[N]]

/**
 * At least one of ids and recordPairs must be given. Pairs spare a second lookup when the caller
 * has already read the records.
 */
type Selection<N extends Name, Tx = Reader> = InStore<N, Tx> & {
  ids?: string[]
  recordPairs?: RecordPair<N>[]
  ignoreNotFound?: boolean
}

/**
 * The preset field is taken off the copy only; the live object keeps it, so it isn't lost from the
 * store.
 */
function toRecordPair<N extends Name>(live: V4StoredRecords[N]): RecordPair<N> {
  const record: V4DbRecords[N] = copyRecord(live)
  Reflect.deleteProperty(record, 'preset')
  return [record, live]
}

/** What can be done with the records of the previous version's database. */
export class V4LocalDbAgentBase {
  private readonly db: ObjectDatabase<V4StoredRecords>

  constructor({ db }: { db: ObjectDatabase<V4StoredRecords> }) {
    this.db = db
  }

  withTransaction<Result>(callback: (tx: V4Transaction) => Result | Promise<Result>): Promise<Result> {
    return this.db.write(callback)
  }

  getRecordsCount({ name }: { name: Name }) {
    return this.txGetRecordsCount({ tx: this.db, name })
  }

  /** A missing record leaves an empty place among those of given ids. */
  getAllRecords<N extends Name>({
    name,
    ids,
  }: {
    name: N
    ids?: string[]
  }): {
    records: (V4DbRecords[N] | null)[]
  } {
    // Given ids keep their order and number: for a, x, b with x missing, the result is a, null, b.
    // Without ids there are no empty places.
    if (!ids) return { records: this.txGetAllRecords({ tx: this.db, name }).records }
    const records = ids.map((id) => {
      const live = this.db.get({ store: name, id })
      return live ? toRecordPair<N>(live)[0] : null
    })
    return { records }
  }

  /**
   * Unlike getAllRecords with ids, this throws when the record is missing.
   */
  getRecordById<N extends Name>({ name, id }: { name: N; id: string }): V4DbRecords[N] {
    return this.txGetRecordById({ tx: this.db, name, id })[0]
  }

  async clearRecords({ name }: { name: Name }): Promise<void> {
    // The ids are read in the same transaction that removes them.
    await this.withTransaction((tx) => this.txRemoveRecords({ tx, name, ids: tx.getIds({ store: name }) }))
  }

  txGetRecordsCount({ tx, name }: InStore<Name>): { count: number } {
    return { count: tx.count({ store: name }) }
  }

  txGetAllRecords<N extends Name>({ tx, name }: InStore<N>) {
    const recordPairs = tx.getAll({ store: name }).map((live) => toRecordPair<N>(live))
    return { recordPairs, records: recordPairs.map(([record]) => record) }
  }

  txGetRecordById<N extends Name>({ tx, name, id }: InStore<N> & { id: string }): RecordPair<N> {
    const live = tx.get({ store: name, id })
    if (!live) throw new LocalDBRecordNotFoundError(`${name}: there is no record "${id}"`)
    return toRecordPair<N>(live)
  }

  txAddRecords<N extends Name>({
    tx,
    name,
    records,
    skipIfExists = false,
  }: InStore<N, V4Transaction> & {
    records: (Partial<V4StoredRecords[N]> & { id: string })[]
    skipIfExists?: boolean
  }): void {
    for (const record of records) {
      // With skipIfExists a record already stored stays as it is, and none of the new fields are
      // merged into it.
      if (!skipIfExists || !tx.get({ store: name, id: record.id })) tx.add({ store: name, record })
    }
  }

  async txUpdateRecords<N extends Name>({
    updater,
    ...selection
  }: Selection<N, V4Transaction> & {
    updater: (record: V4StoredRecords[N]) => unknown
  }): Promise<void> {
    // Updaters change the live object in place, and what they return is ignored. They are awaited
    // one after another, in the order of the pairs.
    for (const [, live] of this.buildRecordPairsFromIds<N>(selection)) await updater(live)
  }

  txRemoveRecords<N extends Name>(selection: Selection<N, V4Transaction>): void {
    const { tx, name } = selection
    for (const [{ id }] of this.buildRecordPairsFromIds<N>(selection)) tx.remove({ store: name, id })
  }

  /** Those of the ids first, then the given ones. */
  buildRecordPairsFromIds<N extends Name>({
    tx,
    name,
    ids,
    recordPairs,
    ignoreNotFound = false,
  }: Selection<N>): RecordPair<N>[] {
    // An absent selection is an error, so it can't pass for "nothing to do" or "all records". An
    // empty ids list is allowed and selects nothing.
    if (!ids && !recordPairs) {
      throw new KelvraLocalError('dbUpdateRecord ERROR: ids and recordPairs both not found')
    }
    // With ignoreNotFound, missing ids are dropped here. Otherwise the lookup below throws, which
    // happens before the first updater or removal runs. A record named by both an id and a pair
    // comes out twice.
    const wanted = ids?.filter((id) => !ignoreNotFound || tx.get({ store: name, id })) ?? []
    return [...wanted.map((id) => this.txGetRecordById({ tx, name, id })), ...(recordPairs ?? [])]
  }
}
