import type { ObjectDatabase, ObjectReader, WriteTransaction } from '@platform/ports/objectDatabase'
import type { LocalDbRecords } from '../records/LocalDbRecords'

export type LocalDatabase = ObjectDatabase<LocalDbRecords>

export type LocalDbTransaction = WriteTransaction<LocalDbRecords>

/** The database or a transaction, to whoever only reads. */
export type LocalDbReader = ObjectReader<LocalDbRecords>
