import type { UserFillsResponse } from '@nktkas/hyperliquid/api/info'
import type { Database } from 'lmdb'
import { unpackState } from './packState'

type Entry = { kind: string; user: string; entry: UserFillsResponse[number] }

/** The trades that the exchange has kept after an entry, with the key of each entry. The oldest first. */
export function* listFills(store: Database<string, string>, after = 'entry ') {
  for (const { key, value } of store.getRange({ start: after, end: 'entry!' })) {
    if (key === after) continue
    const { kind, user, entry } = unpackState<Entry>(value)
    yield { key, user, fill: kind === 'fill' ? entry : undefined }
  }
}
