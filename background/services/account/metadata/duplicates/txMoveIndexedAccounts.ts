/*
 * Hands the numbered accounts of one wallet to another, matching them by index. Where the target
 * already has that index, the names are merged and the duplicate record is dropped; otherwise the
 * record is added again under its new id. The names that had to give way are returned for the
 * history.
 */
import { buildIndexedAccountIdHash } from '@background/dbs/local/accounts/buildIndexedAccountIdHash'
import type { LocalDbTransaction } from '@background/dbs/local/storage/LocalDatabase'
import type { ChangeHistoryItem } from '@background/dbs/simple/entities/SimpleDbEntityChangeHistory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { mergeNames } from './mergeNames'

/** Of one phrase, the same number is the same account. */
export async function txMoveIndexedAccounts({
  tx,
  fromWalletId,
  toWalletId,
}: {
  tx: LocalDbTransaction
  fromWalletId: string
  toWalletId: string
}): Promise<ChangeHistoryItem[]> {
  const replaced: ChangeHistoryItem[] = []
  const moved = tx.getAll({ store: 'IndexedAccount' }).filter(({ walletId }) => walletId === fromWalletId)
  for (const duplicate of moved) {
    const { index } = duplicate
    // Built from wallet and index, so index 0 of the duplicate leads straight to index 0 of the
    // kept wallet.
    const id = accountHelpers.buildIndexedAccountId({ walletId: toWalletId, index })
    const kept = tx.get({ store: 'IndexedAccount', id })
    tx.remove({ store: 'IndexedAccount', id: duplicate.id })
    if (kept) {
      kept.orderSaved ??= duplicate.orderSaved
      // Indexes start at 0 and names at 1: for index 2, the numbered name is the one built from 3.
      const isDefaultName = (name: string) =>
        name === accountHelpers.buildBaseAccountName({ nextAccountId: index + 1 })
      const entityType = EChangeHistoryEntityType.IndexedAccount
      replaced.push(...mergeNames({ kept, duplicate, entityType, isDefaultName }))
    } else {
      // The hash is made from the id, so the old one can't be taken along.
      const idHash = await buildIndexedAccountIdHash({ indexedAccountId: id, index })
      tx.add({ store: 'IndexedAccount', record: { ...duplicate, id, idHash, walletId: toWalletId } })
    }
  }
  return replaced
}
