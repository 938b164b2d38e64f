/*
 * Adds, updates and removes records inside a transaction that the caller has opened. Updating and
 * removing share selectLiveRecords, which turns ids and pairs into the transaction's own objects;
 * changing those is what stores an update. Errors are thrown on to the caller, so that the
 * transaction can fail as a whole.
 */
import { KelvraLocalError } from '@shared/errors'
import { appResetState } from '@shared/storage/appResetState'
import type { ELocalDBStoreNames } from '../records/ELocalDBStoreNames'
import type { LocalDbRecords } from '../records/LocalDbRecords'
import type { LocalDbTransaction } from './LocalDatabase'
import { getLiveRecord } from './readRecords'
import type { MissingPair, RecordPair } from './recordPairs'

type Store<Name extends ELocalDBStoreNames> = { tx: LocalDbTransaction; name: Name }

/** By id, by pair or both, in this order. */
type Selection<Name extends ELocalDBStoreNames> = Store<Name> & {
  ids?: string[]
  recordPairs?: (RecordPair<Name> | MissingPair | null | undefined)[]
  ignoreNotFound?: boolean
}

/** An id that exists fails, unless it may be skipped. */
export function txAddRecords<Name extends ELocalDBStoreNames>({
  tx,
  name,
  records,
  skipIfExists = false,
}: Store<Name> & {
  records: (Partial<LocalDbRecords[Name]> & { id: string })[]
  skipIfExists?: boolean
}) {
  appResetState.checkNotInResetting()
  const result = { added: 0, skipped: 0, addedIds: [] as string[] }
  for (const record of records) {
    if (skipIfExists && tx.get({ store: name, id: record.id })) {
      result.skipped += 1
    } else {
      tx.add({ store: name, record })
      result.added += 1
      result.addedIds.push(record.id)
    }
  }
  return result
}

/** The updater changes the record in place and returns it. */
export async function txUpdateRecords<Name extends ELocalDBStoreNames>({
  updater,
  ...selection
}: Selection<Name> & {
  updater: (record: LocalDbRecords[Name]) => LocalDbRecords[Name] | Promise<LocalDbRecords[Name]>
}): Promise<void> {
  appResetState.checkNotInResetting()
  // The updaters start in the order of the selection without waiting for each other. A record
  // selected twice is updated twice, on the same object. The async wrapper turns an updater's
  // direct throw into a rejection, so the others still get to run.
  const updates = selectLiveRecords(selection).map(async (live) => {
    if ((await updater(live)) !== live) throw new KelvraLocalError('newRecord is not a Relam.Object')
  })
  // All of them end before the transaction does, also when one fails.
  const outcomes = await Promise.allSettled(updates)
  // The first in the order of the selection, not in time; further failures are dropped.
  const failure = outcomes.find((outcome) => outcome.status === 'rejected')
  if (failure) throw failure.reason
}

/**
 * The whole selection is resolved before the first removal, so a missing id throws before anything
 * is removed.
 */
export function txRemoveRecords<Name extends ELocalDBStoreNames>(selection: Selection<Name>): void {
  const { tx, name } = selection
  for (const { id } of selectLiveRecords(selection)) tx.remove({ store: name, id })
}

function selectLiveRecords<Name extends ELocalDBStoreNames>({
  tx,
  name,
  ids,
  recordPairs,
  ignoreNotFound = false,
}: Selection<Name>): LocalDbRecords[Name][] {
  if (!ids && !recordPairs) {
    throw new KelvraLocalError('dbUpdateRecord ERROR: ids and recordPairs both not found')
  }
  const byId = ids?.map((id) =>
    ignoreNotFound ? tx.get({ store: name, id }) : getLiveRecord({ tx, name, id }),
  )
  // Takes the live half. Missing pairs give undefined and are dropped below, even without
  // ignoreNotFound.
  const given = recordPairs?.map((pair) => pair?.[1])
  return [...(byId ?? []), ...(given ?? [])].filter((live) => live !== undefined)
}
