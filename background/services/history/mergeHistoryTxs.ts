import { sortHistoryTxsByTime } from '@chains/display/history/sortHistoryTxsByTime'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

const isPending = ({ decodedTx }: AccountHistoryTx) => decodedTx.status === EDecodedTxStatus.Pending

/** Each transaction once: pending ones, then the others, newest first. What is settled anywhere isn't pending. */
export function mergeHistoryTxs(txs: AccountHistoryTx[]): AccountHistoryTx[] {
  const settled = uniqueById(txs.filter((tx) => !isPending(tx)))
  const settledIds = new Set(settled.flatMap(({ id, originalId }) => [id, originalId]))
  const pending = uniqueById(txs.filter(isPending)).filter(({ id }) => !settledIds.has(id))
  return [omitReplacedTxs(pending), settled].flatMap((part) => sortHistoryTxsByTime({ txs: part }))
}

/** A transaction and the one sent in its place are one payment, shown as the later one. */
export function omitReplacedTxs(pendingTxs: AccountHistoryTx[]): AccountHistoryTx[] {
  const replacedIds = new Set(pendingTxs.map(({ replacedId }) => replacedId))
  return pendingTxs.filter(({ id }) => !replacedIds.has(id))
}

/** The first of each id stays. */
function uniqueById(txs: AccountHistoryTx[]): AccountHistoryTx[] {
  const ids = new Set<string>()
  return txs.filter(({ id }) => !ids.has(id) && ids.add(id))
}
