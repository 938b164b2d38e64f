/*
 * Reads signature records from one store in one of two ways. Without a filter the database does
 * the paging by `limit` and `offset`; with one, the store is searched by a predicate and the
 * matches come back together, with `limit` and `offset` unused.
 */
import type { LocalDb } from '@background/dbs/local/createLocalDb'
import type { LocalDbRecords } from '@background/dbs/local/records/LocalDbRecords'
import type { SignatureStoreName } from '@background/dbs/local/signatures/LocalDbSignaturesBase'
import { networkHelpers } from '@shared/networks/networkHelpers'

export type RecordQuery = {
  networkId?: string
  /** Any part of it. */
  address?: string
  limit?: number
  offset?: number
}

/** One page of all records, or all that a filter lets through. The newest come first. */
export async function readNewestRecords<Name extends SignatureStoreName>({
  localDb,
  name,
  query: { networkId, address = '', limit = Infinity, offset = 0 },
  getNetworkIds,
  getAddresses,
}: {
  localDb: LocalDb
  name: Name
  query: RecordQuery
  getNetworkIds: (record: LocalDbRecords[Name]) => string[]
  getAddresses: (record: LocalDbRecords[Name]) => string[]
}): Promise<LocalDbRecords[Name][]> {
  // The id that stands for all networks means no network filter, just as a missing id does.
  const wantedNetwork = networkHelpers.isAllNetwork({ networkId }) ? undefined : networkId
  const wantedText = address.toLowerCase()
  if (!wantedNetwork && !wantedText) {
    return (await localDb.getAllRecords({ name, limit, offset })).records
  }
  // Both sides are lowercased, so 'AaB' finds '0xaabb'.
  const hasText = (text: string) => text.toLowerCase().includes(wantedText)
  return localDb.findSignatureRecords({
    name,
    // Both filters must hold, and one that isn't set lets the record pass. One matching address of
    // several is enough.
    isWanted: (record) =>
      (!wantedNetwork || getNetworkIds(record).includes(wantedNetwork)) &&
      (!wantedText || getAddresses(record).some(hasText)),
  })
}
