import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** By id, since when a transaction has looked so. */
export type Suspects = Map<string, number>

const patienceMs = getTimeDurationMs({ minute: 5 })

/**
 * The nodes behind one address don't all learn of a block at once, and one may be minutes behind another. So only what
 * has looked wrong at every look for a while is taken for it.
 */
export function findLastingSuspects({
  txs,
  suspectTxs,
  suspects,
}: {
  /** All that were looked at, which may be those of one account only. */
  txs: AccountHistoryTx[]
  /** Those among them that look so now. */
  suspectTxs: AccountHistoryTx[]
  /** Kept from one look to the next. */
  suspects: Suspects
}): AccountHistoryTx[] {
  const now = Date.now()
  const sinceById = new Map(suspectTxs.map(({ id }) => [id, suspects.get(id) ?? now]))
  for (const { id } of txs) suspects.delete(id)
  for (const [id, since] of sinceById) suspects.set(id, since)
  return suspectTxs.filter(({ id }) => now - (sinceById.get(id) ?? now) >= patienceMs)
}
