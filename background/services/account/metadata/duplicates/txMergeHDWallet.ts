/*
 * Empties one duplicate wallet into the kept one and then deletes it, within the caller's
 * transaction. The wallet's own fields are merged first, then the indexed accounts and the
 * accounts on networks move over, and the names that lost are returned for the history.
 */
import type { LocalDbTransaction } from '@background/dbs/local/storage/LocalDatabase'
import type { ChangeHistoryItem } from '@background/dbs/simple/entities/SimpleDbEntityChangeHistory'
import { EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import type { DBWallet } from '@shared/types/dbWallet'
import { mergeNames } from './mergeNames'
import { txMoveAccounts } from './txMoveAccounts'
import { txMoveIndexedAccounts } from './txMoveIndexedAccounts'

/** Moves all that hangs on the duplicate to the kept wallet. Gives the names for which there was no place. */
export async function txMergeHDWallet({
  tx,
  kept,
  duplicate,
}: {
  tx: LocalDbTransaction
  kept: DBWallet
  duplicate: DBWallet
}): Promise<ChangeHistoryItem[]> {
  // Remembered because mergeNames may write a new name into kept.
  const { name } = kept
  const replaced = mergeNames({
    kept,
    duplicate,
    entityType: EChangeHistoryEntityType.Wallet,
    isDefaultName: (text) => /^Wallet \d+$/.test(text),
  })
  // People know a wallet by both.
  if (kept.name !== name) kept.avatar = duplicate.avatar
  kept.walletOrderSaved ??= duplicate.walletOrderSaved
  kept.xfp ??= duplicate.xfp
  kept.backuped ||= duplicate.backuped
  // The higher counter wins, so that a new account can't get a number that a moved one has: 3 and
  // 5 give 5. A counter that kept lacks counts as 0.
  for (const [counter, next] of Object.entries(duplicate.nextIds)) {
    kept.nextIds[counter] = Math.max(kept.nextIds[counter] ?? 0, next)
  }
  const ids = { tx, fromWalletId: duplicate.id, toWalletId: kept.id }
  replaced.push(...(await txMoveIndexedAccounts(ids)))
  txMoveAccounts(ids)
  tx.remove({ store: 'Credential', id: duplicate.id })
  tx.remove({ store: 'Wallet', id: duplicate.id })
  return replaced
}
