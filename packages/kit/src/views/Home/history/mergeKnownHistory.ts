import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/**
 * Brings what this device knows into the list that is shown: it has what was just sent before the network tells of it,
 * and may lack what only the network knows.
 */
export function mergeKnownHistory({
  shown,
  known,
}: {
  shown: AccountHistoryTx[]
  known: AccountHistoryTx[]
}): AccountHistoryTx[] {
  const shownIds = new Set(shown.map(({ id }) => id))
  const knownIds = new Set(known.map(({ id }) => id))
  const isGone = ({ id, decodedTx }: AccountHistoryTx) =>
    decodedTx.status === EDecodedTxStatus.Pending && !knownIds.has(id)
  return [...known.filter(({ id }) => !shownIds.has(id)), ...shown.filter((tx) => !isGone(tx))]
}
