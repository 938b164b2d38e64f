import { sortHistoryTxsByTime } from '@chains/display'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/**
 * Brings what this device knows into the list that is shown: it has what was just sent before the network tells of it,
 * and what became of it, but may lack what only the network knows.
 */
export function mergeKnownHistory({
  shown,
  known,
}: {
  shown: AccountHistoryTx[]
  known: AccountHistoryTx[]
}): AccountHistoryTx[] {
  const shownIds = new Set(shown.map(({ id }) => id))
  const knownTxs = new Map(known.map((tx) => [tx.id, tx]))
  const update = (tx: AccountHistoryTx) =>
    tx.decodedTx.status === EDecodedTxStatus.Pending ? (knownTxs.get(tx.id) ?? []) : tx
  const added = known.filter(({ id }) => !shownIds.has(id))
  return sortHistoryTxsByTime({ txs: [...added, ...shown.flatMap(update)] })
}
