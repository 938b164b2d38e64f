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
  suspects,
}: {
  /** All that look so now. */
  txs: AccountHistoryTx[]
  /** Kept from one look to the next. */
  suspects: Suspects
}): AccountHistoryTx[] {
  const earlier = new Map(suspects)
  const now = Date.now()
  suspects.clear()
  for (const { id } of txs) suspects.set(id, earlier.get(id) ?? now)
  return txs.filter(({ id }) => now - (earlier.get(id) ?? now) >= patienceMs)
}
