/*
 * Changes a wallet's name, its avatar or both, and keeps the sync items in step. The items are
 * built from a copy that already has the changes; then one write checks the name, stores the items
 * and updates the record. The caller gets the wallet as read again afterwards.
 */
import { RenameDuplicateNameError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { setGivenFields } from '../storage/setGivenFields'
import { txUpdateRecords } from '../storage/writeRecords'
import { buildSyncItems } from '../syncItems/buildSyncItems'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { txAddAndUpdateSyncItems } from '../syncItems/txAddAndUpdateSyncItems'
import { getWallet } from './getWallet'
import { isWalletNameTaken } from './walletNames'

export async function setWalletNameAndAvatar({
  db,
  cloudSync,
  walletId,
  name,
  avatar,
  shouldCheckDuplicate = false,
  skipSaveLocalSyncItem = false,
}: {
  db: LocalDatabase
  cloudSync: DatabaseCloudSync
  walletId: string
  name?: string
  /** Only an avatar's description changes it; a bare text doesn't. */
  avatar?: WalletAvatarInfo | string
  shouldCheckDuplicate?: boolean
  skipSaveLocalSyncItem?: boolean
}): Promise<RefilledWallet> {
  const wallet = getWallet({ db, walletId })
  const newAvatar = isPlainObject(avatar) ? avatar : undefined
  // An empty name, or an avatar that isn't a plain object, becomes undefined here, so the stored
  // value stays.
  const changes = { name: name || undefined, avatar: newAvatar && JSON.stringify(newAvatar) }
  const changed = {
    ...setGivenFields({ ...wallet }, changes),
    avatarInfo: newAvatar ?? wallet.avatarInfo,
  }
  const items = skipSaveLocalSyncItem
    ? []
    : await buildSyncItems({ manager: cloudSync.syncManagers.wallet, dbRecords: [changed] })
  await db.write(async (tx) => {
    // Checked inside the write and before its first change, so a taken name leaves both sync items
    // and wallet as they were.
    if (name && shouldCheckDuplicate) {
      const wallets = db.getAll({ store: 'Wallet' })
      if (isWalletNameTaken({ wallets, wallet, name })) throw new RenameDuplicateNameError()
    }
    await txAddAndUpdateSyncItems({ tx, cloudSync, items })
    await txUpdateRecords({
      tx,
      name: 'Wallet',
      ids: [walletId],
      // Sets the given fields on the stored record instead of writing back the copy from above. A
      // rename and a new avatar saved at the same time thus both stay.
      updater: (record) => setGivenFields(record, changes),
    })
  })
  return getWallet({ db, walletId })
}
