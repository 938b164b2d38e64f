/*
 * Reads records by store name, from the database itself or from a transaction, as both fit
 * LocalDbReader. What is found goes through toRecordPair, and the record is the first member of
 * the pair. Reads of several records return the pairs and also the bare records, in the same
 * order. Nothing here waits, so the results are there at once.
 */
import { LocalDBRecordNotFoundError } from '@shared/errors'
import type { ELocalDBStoreNames } from '../records/ELocalDBStoreNames'
import type { LocalDbReader } from './LocalDatabase'
import { toRecordPair } from './recordPairs'
import type { MissingPair, RecordPair } from './recordPairs'

type Store<Name extends ELocalDBStoreNames> = { tx: LocalDbReader; name: Name }

type ById<Name extends ELocalDBStoreNames> = Store<Name> & { id: string }

/**
 * The return type never lets callers put this after ??, which takes undefined out of the result's
 * type.
 */
export function failWithoutRecord({ name, id }: { name: ELocalDBStoreNames; id: string }): never {
  throw new LocalDBRecordNotFoundError(`${name}: there is no record "${id}"`)
}

/** The transaction's own object. Fails when there is no such record. */
export const getLiveRecord = <Name extends ELocalDBStoreNames>({ tx, name, id }: ById<Name>) =>
  tx.get({ store: name, id }) ?? failWithoutRecord({ name, id })

export const txGetRecordById = <Name extends ELocalDBStoreNames>(args: ById<Name>) =>
  toRecordPair<Name>(getLiveRecord(args))

/** In the order of the ids; a missing record leaves an empty place. */
export function txGetRecordsByIds<Name extends ELocalDBStoreNames>({
  tx,
  name,
  ids,
}: Store<Name> & { ids: string[] }) {
  // Each id is looked up by itself, duplicates too, so places match the ids: for a, x, a without a
  // record x, records holds a, null, a.
  const recordPairs = ids.map((id): RecordPair<Name> | MissingPair => {
    const live = tx.get({ store: name, id })
    return live ? toRecordPair<Name>(live) : [null, undefined]
  })
  return { recordPairs, records: recordPairs.map(([record]) => record) }
}

export function txGetAllRecords<Name extends ELocalDBStoreNames>({ tx, name }: Store<Name>) {
  const recordPairs = tx.getAll({ store: name }).map((live) => toRecordPair<Name>(live))
  return { recordPairs, records: recordPairs.map(([record]) => record) }
}

/**
 * Makes no pairs, for callers who need just the ids.
 */
export const txGetRecordIds = ({ tx, name }: Store<ELocalDBStoreNames>): string[] =>
  tx.getIds({ store: name })
