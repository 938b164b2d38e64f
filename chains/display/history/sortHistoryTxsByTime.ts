import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

const getTime = ({ decodedTx }: AccountHistoryTx) => decodedTx.updatedAt ?? decodedTx.createdAt ?? 0

/** Sorts the given list itself, newest first. */
export function sortHistoryTxsByTime({ txs }: { txs: AccountHistoryTx[] }): AccountHistoryTx[] {
  return txs.sort((a, b) => getTime(b) - getTime(a))
}
