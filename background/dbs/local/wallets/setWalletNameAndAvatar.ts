import { accountHelpers } from '@shared/accounts/accountHelpers'
import { RenameDuplicateNameError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { DBWallet } from '@shared/types/dbWallet'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'
import type { LocalDatabase, LocalDbReader } from '../storage/LocalDatabase'
import { setGivenFields } from '../storage/setGivenFields'
import { txUpdateRecords } from '../storage/writeRecords'
import { buildSyncItems } from '../syncItems/buildSyncItems'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { txAddAndUpdateSyncItems } from '../syncItems/txAddAndUpdateSyncItems'
import { getWallet } from './getWallet'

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
  const changes = { name: name || undefined, avatar: newAvatar && JSON.stringify(newAvatar) }
  const changed = {
    ...setGivenFields({ ...wallet }, changes),
    avatarInfo: newAvatar ?? wallet.avatarInfo,
  }
  const items = skipSaveLocalSyncItem
    ? []
    : await buildSyncItems({ manager: cloudSync.syncManagers.wallet, dbRecords: [changed] })
  await db.write(async (tx) => {
    if (name && shouldCheckDuplicate) ensureWalletNameNotDuplicate({ db, wallet, name })
    await txAddAndUpdateSyncItems({ tx, cloudSync, items })
    await txUpdateRecords({
      tx,
      name: 'Wallet',
      ids: [walletId],
      updater: (record) => setGivenFields(record, changes),
    })
  })
  return getWallet({ db, walletId })
}

/** Hidden wallets only must differ from the others of their device and kind. */
function ensureWalletNameNotDuplicate({
  db,
  wallet,
  name,
}: {
  db: LocalDbReader
  wallet: DBWallet
  name: string
}): void {
  const isHidden = accountHelpers.isHwHiddenWallet({ wallet })
  const isNeighbour = (other: DBWallet) =>
    other.associatedDevice === wallet.associatedDevice && other.type === wallet.type
  const isTaken = db
    .getAll({ store: 'Wallet' })
    .some(
      (other) =>
        other.name === name &&
        other.id !== wallet.id &&
        !other.isTemp &&
        !accountHelpers.isOthersWallet({ walletId: other.id }) &&
        (!isHidden || isNeighbour(other)),
    )
  if (isTaken) throw new RenameDuplicateNameError()
}
