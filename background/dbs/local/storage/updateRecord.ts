/*
 * Changes some fields of one record in a transaction of its own: txUpdateRecords finds the live
 * record by id and setGivenFields writes into it. An unknown id rejects, and null counts as a
 * value.
 */
import type { ELocalDBStoreNames } from '../records/ELocalDBStoreNames'
import type { LocalDbRecords } from '../records/LocalDbRecords'
import type { LocalDatabase } from './LocalDatabase'
import { setGivenFields } from './setGivenFields'
import { txUpdateRecords } from './writeRecords'

/** Sets those of the fields that have a value. */
export const updateRecord = <Name extends ELocalDBStoreNames>({
  db,
  name,
  id,
  fields,
}: {
  db: LocalDatabase
  name: Name
  id: string
  fields: Partial<LocalDbRecords[Name]>
}): Promise<void> =>
  db.write((tx) =>
    txUpdateRecords<Name>({ tx, name, ids: [id], updater: (record) => setGivenFields(record, fields) }),
  )
