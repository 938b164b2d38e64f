import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** The first of each id stays. */
export function uniqueTxsById(txs: AccountHistoryTx[]): AccountHistoryTx[] {
  const ids = new Set<string>()
  return txs.filter(({ id }) => !ids.has(id) && ids.add(id))
}
