import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** A payment and the one sent in its place are shown as the later one. */
export function omitReplacedTxs(txs: AccountHistoryTx[]): AccountHistoryTx[] {
  const replacedIds = new Set(txs.map(({ replacedId }) => replacedId))
  return txs.filter(({ id }) => !replacedIds.has(id))
}

/**
 * The last one that was sent in a payment's place. A page may still show the first: what it sends would stand beside the
 * last one, and both would go out again.
 */
export function findNewestId({ row, id }: { row: LocalHistoryRow; id: string }): string {
  let newestId = id
  // Each takes the place of one, so that this ends even where two entries name each other.
  for (const _tx of row.pendingTxs) {
    newestId = row.pendingTxs.find(({ replacedId }) => replacedId === newestId)?.id ?? newestId
  }
  return newestId
}

/**
 * A payment, its speed-ups and its cancellation are one family: any of them may get into a block, and only the newest
 * is sent again, or a cancelled payment would come back.
 */
export function createFamilies({ pendingTxs, confirmedTxs, payments }: LocalHistoryRow) {
  /** Those that another one of their family seemed to have overtaken. */
  const overtakenTxs = Object.values(payments).flatMap(({ overtaken }) => overtaken ?? [])
  // A refused speed-up may get in all the same, and then the payment that it was for has been made.
  const refusedTxs = Object.values(payments).flatMap(({ refused }) => refused ?? [])
  const byId = new Map<string | undefined, AccountHistoryTx>()
  for (const tx of [...refusedTxs, ...overtakenTxs, ...confirmedTxs, ...pendingTxs]) {
    byId.set(tx.originalId, tx)
    byId.set(tx.id, tx)
  }
  byId.delete(undefined)

  /** The id of the first one, by which the members of a family are known. */
  function rootOf(tx: AccountHistoryTx): string {
    const seen = new Set<string>()
    // The chain's own words know of no family.
    let { id, replacedId } = byId.get(tx.id) ?? byId.get(tx.originalId) ?? tx
    while (replacedId && !seen.has(replacedId)) {
      seen.add(replacedId)
      id = replacedId
      replacedId = byId.get(id)?.replacedId
    }
    return id
  }

  return { overtakenTxs, rootOf, find: (tx: AccountHistoryTx) => byId.get(tx.id) ?? byId.get(tx.originalId) }
}
