import { networkHelpers } from '@shared/networks/networkHelpers'

export type RecordQuery = {
  networkId?: string
  /** Any part of it. */
  address?: string
  limit?: number
  offset?: number
}

/** One page of all records, or all that a filter lets through. The newest come first. */
export async function readNewestRecords<Stored>({
  query: { networkId, address = '', limit = Infinity, offset = 0 },
  read,
  getNetworkIds,
  getAddresses,
}: {
  query: RecordQuery
  /** Gives the newest first. */
  read: (page: { limit: number; offset: number }) => Promise<{ records: Stored[] }>
  getNetworkIds: (record: Stored) => string[]
  getAddresses: (record: Stored) => string[]
}): Promise<Stored[]> {
  const wantedNetwork = networkHelpers.isAllNetwork({ networkId }) ? undefined : networkId
  const wantedText = address.toLowerCase()
  if (!wantedNetwork && !wantedText) return (await read({ limit, offset })).records
  const { records } = await read({ limit: Infinity, offset: 0 })
  const hasText = (text: string) => text.toLowerCase().includes(wantedText)
  return records.filter(
    (record) =>
      (!wantedNetwork || getNetworkIds(record).includes(wantedNetwork)) &&
      (!wantedText || getAddresses(record).some(hasText)),
  )
}
