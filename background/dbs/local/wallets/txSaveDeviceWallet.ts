/*
 * Brings a device's wallet into the database, whether it is new or seen before. An unknown id gets
 * a name and goes on to txAddWallet; a known one is updated in place and gets its first account
 * once it is no longer mocked. Names of hidden wallets come from a counter on their parent wallet,
 * which moves on in the same transaction.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import type { DBWallet } from '@shared/types/dbWallet'
import { txAddHDNextIndexedAccount } from '../accounts/txAddHDNextIndexedAccount'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { setGivenFields } from '../storage/setGivenFields'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import type { AddedWallet } from './buildCreateHDAndHWWalletResult'
import { fixHiddenWalletName } from './hiddenWallets'
import { txAddWallet } from './txAddWallet'

/** Adds a wallet of a stored device. One that is there already only takes what is new. */
export async function txSaveDeviceWallet({
  tx,
  cloudSync,
  wallet,
}: {
  tx: LocalDbTransaction
  cloudSync: DatabaseCloudSync
  /** The name is that of a standard wallet: hidden ones are counted. */
  wallet: Pick<DBWallet, 'id' | 'type' | 'name'> & Partial<DBWallet> & { associatedDevice: string }
}): Promise<AddedWallet> {
  // The name is kept out of seen, so connecting again doesn't undo a rename. The two flags are
  // kept out because they are merged below rather than overwritten.
  const { id: walletId, name, isMocked = false, isTemp = false, ...seen } = wallet
  const stored = tx.get({ store: 'Wallet', id: walletId })
  if (!stored) {
    const newName = accountHelpers.isHwHiddenWallet({ wallet })
      ? txTakeHiddenWalletName({ tx, wallet })
      : // A device can call itself anything.
        cleanTokenName(name)
    return txAddWallet({ tx, cloudSync, wallet: { ...wallet, name: newName }, hasDefaultName: true })
  }
  setGivenFields(stored, seen)
  // Read before the flag changes: a mocked wallet that becomes real now is reported as new, not as
  // overridden.
  const wasMocked = stored.isMocked
  // A wallet that is in use stays so.
  stored.isMocked &&= isMocked
  // A flag can go from true to false here, but not back: stored false with a given true stays
  // false.
  stored.isTemp &&= isTemp
  if (stored.isMocked) return { walletId, isOverrideWallet: true }
  const { nextIndex } = await txAddHDNextIndexedAccount({ tx, cloudSync, walletId, onlyAddFirst: true })
  return { walletId, addedHdAccountIndex: nextIndex, isOverrideWallet: !wasMocked }
}

function txTakeHiddenWalletName({
  tx,
  wallet,
}: {
  tx: LocalDbTransaction
  wallet: { id: string; associatedDevice: string }
}): string {
  const { parentWalletId, hiddenWalletName } = fixHiddenWalletName({
    db: tx,
    dbDeviceId: wallet.associatedDevice,
    dbWalletId: wallet.id,
  })
  if (!parentWalletId || !hiddenWalletName) {
    return accountHelpers.buildHiddenWalletName({ parentWallet: { nextIds: {} } })
  }
  const { nextIds } = getLiveRecord({ tx, name: 'Wallet', id: parentWalletId })
  // A missing counter stands for 1, so the first hidden wallet leaves 2 for the next.
  nextIds.hiddenWalletNum = (nextIds.hiddenWalletNum ?? 1) + 1
  return hiddenWalletName
}
