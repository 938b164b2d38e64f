/*
 * Merges entries from several sources, which may hold the same transaction in different states,
 * into one ordered list.
 */
import { isPendingTx } from '@chains/display/history/isPendingTx'
import { sortHistoryTxsByTime } from '@chains/display/history/sortHistoryTxsByTime'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { omitReplacedTxs } from '../../journal/paymentFamily'
import { uniqueTxsById } from '../../../dbs/simple/uniqueTxsById'

/** Each transaction once: pending ones, then the others, newest first. What is settled anywhere isn't pending. */
export function mergeHistoryTxs(txs: AccountHistoryTx[]): AccountHistoryTx[] {
  const settled = uniqueTxsById(txs.filter((tx) => !isPendingTx(tx)))
  // A settled entry with id b and originalId a removes a pending a as well as a pending b.
  const settledIds = new Set(settled.flatMap(({ id, originalId }) => [id, originalId]))
  const pending = uniqueTxsById(txs.filter(isPendingTx)).filter(({ id }) => !settledIds.has(id))
  // The parts are sorted apart, so an old pending entry still precedes a newer settled one.
  return [omitReplacedTxs(pending), settled].flatMap((part) => sortHistoryTxsByTime({ txs: part }))
}
