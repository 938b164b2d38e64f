/*
 * Splits the old wallets into phrase items and key items and returns them as backup sections. The
 * order set by buildV4WalletsForBackup carries over, because wallets are read one after another
 * and their items are appended as they come.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { V4BackupItem, V4BackupSection } from '@shared/types/v4Migration'
import { readAvatar } from './managers/readAvatar'

/** Phrases first, then single keys. A kind without any has no section. */
export async function buildV4WalletsForBackupSectionData({
  backgroundApi: {
    serviceV4Migration: { migrationAccount },
  },
}: {
  backgroundApi: BackgroundApi
}): Promise<V4BackupSection[]> {
  const phrases: V4BackupItem[] = []
  const keys: V4BackupItem[] = []
  const v4wallets = await migrationAccount.getV4Wallets()
  for (const { wallet, isHD } of migrationAccount.buildV4WalletsForBackup({ v4wallets })) {
    if (isHD) {
      const { id, name } = wallet
      phrases.push({ type: 'hd', backupId: id, hdWalletId: id, name, avatar: readAvatar(wallet) })
    } else {
      // A phrase covers its whole wallet, but each account here has a key of its own, so the
      // backup id is the account's, not the wallet's.
      for (const { id, name, address } of await migrationAccount.getV4AccountsOfWallet({
        v4wallet: wallet,
      })) {
        keys.push({ type: 'imported', backupId: id, accountId: id, name, address })
      }
    }
  }
  const sections: V4BackupSection[] = [
    { type: 'hd', data: phrases },
    { type: 'imported', data: keys },
  ]
  // With nothing to back up the result is an empty array.
  return sections.filter(({ data }) => data.length > 0)
}
