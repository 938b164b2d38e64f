import type { ELocalDBStoreNames } from '../records/ELocalDBStoreNames'
import type { LocalDbRecords } from '../records/LocalDbRecords'
import { copyRecord } from './copyRecord'

/** A copy to keep, and the transaction's own object: what changes in that one is stored. */
export type RecordPair<Name extends ELocalDBStoreNames> = [
  record: LocalDbRecords[Name],
  live: LocalDbRecords[Name],
]

export type MissingPair = [record: null, live: undefined]

export const toRecordPair = <Name extends ELocalDBStoreNames>(
  live: LocalDbRecords[Name],
): RecordPair<Name> => [copyRecord(live), live]
