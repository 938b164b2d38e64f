import { networkHelpers } from '@shared/networks/networkHelpers'

export type RecordQuery = {
  networkId?: string
  /** Any part of it. */
  address?: string
  limit?: number
  offset?: number
}

/** One page of all records, or all that a filter lets through. The newest come first. */
export async function readNewestRecords<Stored extends { createdAt: number }>({
  query: { networkId, address = '', limit, offset },
  read,
  getNetworkIds,
  getAddresses,
}: {
  query: RecordQuery
  read: (page: { limit?: number; offset?: number }) => Promise<{ records: Stored[] }>
  getNetworkIds: (record: Stored) => string[]
  getAddresses: (record: Stored) => string[]
}): Promise<Stored[]> {
  const wantedNetwork = networkHelpers.isAllNetwork({ networkId }) ? undefined : networkId
  const wantedText = address.toLowerCase()
  if (!wantedNetwork && !wantedText) return (await read({ limit, offset })).records
  const { records } = await read({})
  return records
    .filter((record) => !wantedNetwork || getNetworkIds(record).includes(wantedNetwork))
    .filter(
      (record) =>
        !wantedText || getAddresses(record).some((candidate) => candidate.toLowerCase().includes(wantedText)),
    )
    .toSorted((a, b) => b.createdAt - a.createdAt)
}
