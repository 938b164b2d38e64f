/*
 * Sorts by the time readTxTime accepts, or by the raw stamps if it accepts none.
 */
import { newestFirst } from '@shared/helpers/readPastTime'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { readTxTime } from './readTxTime'

/** Newest first. */
export const compareHistoryTxs = newestFirst(
  ({ decodedTx }: AccountHistoryTx) => readTxTime(decodedTx) ?? decodedTx.updatedAt ?? decodedTx.createdAt,
)

/** Sorts the given list itself, newest first. */
export function sortHistoryTxsByTime({ txs }: { txs: AccountHistoryTx[] }): AccountHistoryTx[] {
  // Entries of equal time keep their order, as the sort is stable.
  return txs.sort(compareHistoryTxs)
}
