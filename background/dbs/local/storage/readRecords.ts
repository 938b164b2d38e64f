import { LocalDBRecordNotFoundError } from '@shared/errors'
import { storeNameSupportCreatedAt } from '../records/ELocalDBStoreNames'
import type { ELocalDBStoreNames } from '../records/ELocalDBStoreNames'
import type { LocalDbRecords } from '../records/LocalDbRecords'
import type { LocalDbReader } from './LocalDatabase'
import { toRecordPair } from './recordPairs'
import type { MissingPair, RecordPair } from './recordPairs'

type Store<Name extends ELocalDBStoreNames> = { tx: LocalDbReader; name: Name }

type ById<Name extends ELocalDBStoreNames> = Store<Name> & { id: string }

/** The transaction's own object. Fails when there is no such record. */
export function getLiveRecord<Name extends ELocalDBStoreNames>({ tx, name, id }: ById<Name>) {
  const live = tx.get({ store: name, id })
  if (!live) throw new LocalDBRecordNotFoundError(`${name}: there is no record "${id}"`)
  return live
}

export const txGetRecordById = <Name extends ELocalDBStoreNames>(args: ById<Name>) =>
  toRecordPair<Name>(getLiveRecord(args))

/** In the order of the ids; a missing record leaves an empty place. */
export function txGetRecordsByIds<Name extends ELocalDBStoreNames>({
  tx,
  name,
  ids,
}: Store<Name> & { ids: string[] }) {
  const recordPairs = ids.map((id): RecordPair<Name> | MissingPair => {
    const live = tx.get({ store: name, id })
    return live ? toRecordPair<Name>(live) : [null, undefined]
  })
  return { recordPairs, records: recordPairs.map(([record]) => record) }
}

/** With both limit and offset, a store that keeps times of creation gives that page, newest first. */
export function txGetAllRecords<Name extends ELocalDBStoreNames>({
  tx,
  name,
  limit,
  offset,
}: Store<Name> & { limit?: number; offset?: number }) {
  let all = tx.getAll({ store: name })
  if (limit !== undefined && offset !== undefined && storeNameSupportCreatedAt.includes(name)) {
    all = all
      .toReversed()
      .toSorted((a, b) => getCreatedAt(b) - getCreatedAt(a))
      .slice(offset, offset + limit)
  }
  const recordPairs = all.map((live) => toRecordPair<Name>(live))
  return { recordPairs, records: recordPairs.map(([record]) => record) }
}

export const txGetRecordIds = ({ tx, name }: Store<ELocalDBStoreNames>): string[] =>
  tx.getIds({ store: name })

const getCreatedAt = (record: LocalDbRecords[ELocalDBStoreNames]) =>
  'createdAt' in record ? record.createdAt : 0
