/*
 * Reads and changes wallet records by id. The two helpers with tx work inside a caller's
 * transaction, while updateWallets opens a write of its own and changes all the given wallets in
 * it.
 */
import type { DBWallet } from '@shared/types/dbWallet'
import type { LocalDatabase, LocalDbTransaction } from '../storage/LocalDatabase'
import { txGetRecordById } from '../storage/readRecords'
import { setGivenFields } from '../storage/setGivenFields'
import { txUpdateRecords } from '../storage/writeRecords'

type ById = { tx: LocalDbTransaction; walletId: string }

export const txGetWallet = ({ tx, walletId }: ById) => txGetRecordById({ tx, name: 'Wallet', id: walletId })

export const txUpdateWallet = ({
  tx,
  walletId,
  updater,
}: ById & { updater: (wallet: DBWallet) => DBWallet | Promise<DBWallet> }): Promise<void> =>
  txUpdateRecords({ tx, name: 'Wallet', ids: [walletId], updater })

/** Sets those fields of each wallet that have a value, all together. */
export const updateWallets = ({
  db,
  changes,
}: {
  db: LocalDatabase
  /** By wallet id. */
  changes: Record<string, Partial<DBWallet>>
}): Promise<void> =>
  db.write((tx) =>
    txUpdateRecords({
      tx,
      name: 'Wallet',
      ids: Object.keys(changes),
      // The record's own id picks its changes, so the result doesn't depend on the order in which
      // the records are visited.
      updater: (wallet) => setGivenFields(wallet, changes[wallet.id]),
    }),
  )
