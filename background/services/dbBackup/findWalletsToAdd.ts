/*
 * Collects the wallets, accounts and credentials that belong to lost secrets in a copy, and
 * composes them into transfer data beside the time of that copy. The records are read while the
 * copy is open; composing starts after `withBackup` has returned and works on what was taken out.
 * Undefined means that there is no copy, that it has no `Backup` record, or that it has nothing to
 * add.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { BackupPlace } from '@background/dbs/local/backup/backupDatabase'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { TransferData } from '@shared/types/transferData'
import { composeTransferData } from '../transfer/export/buildTransferData'
import { findLostSecretIds, getOwnerId, hasLostWallets, isReplaceable } from './accountBucket'
import { isCopyDue } from './isCopyDue'

/**
 * What only the copy still has, while the database has gone on without it. Taking that one's place would lose what came
 * since, so these wallets are handed out as if another phone had sent them: each gets a free id.
 */
export async function findWalletsToAdd({
  backgroundApi,
  place,
}: {
  backgroundApi: BackgroundApi
  place: BackupPlace
}): Promise<{ madeAt: number; data: TransferData } | undefined> {
  const { localDb } = backgroundApi
  const db = await localDb.ready
  if (!(await localDb.hasBackup(place))) return undefined
  const found = await localDb.withBackup(async (backup) => {
    const databases = { db, backup, isCopyDue: await isCopyDue(backgroundApi) }
    const [made] = backup.getAll({ store: 'Backup' })
    if (!made || !hasLostWallets(databases)) return undefined
    // `findLostWallets` offers such a daily copy as a whole, so its wallets aren't offered here a
    // second time. What lies apart is spared this test.
    if (place === 'daily' && isReplaceable(databases)) return undefined
    const ownerIds = new Set(findLostSecretIds(databases).map(getOwnerId))
    // An account goes along if its own id owns a lost secret, or if the wallet named in its id
    // does.
    const isLost = ({ id: accountId }: { id: string }) =>
      ownerIds.has(accountId) || ownerIds.has(accountHelpers.getWalletIdFromAccountId({ accountId }))
    return {
      madeAt: made.madeAt,
      wallets: backup.getAll({ store: 'Wallet' }).filter(({ id }) => ownerIds.has(id)),
      accounts: backup.getAll({ store: 'Account' }).filter(isLost),
      indexedAccounts: backup.getAll({ store: 'IndexedAccount' }).filter(isLost),
      credentials: backup.getAll({ store: 'Credential' }).filter(({ id }) => ownerIds.has(getOwnerId(id))),
    }
  }, place)
  if (!found) return undefined
  const { madeAt, wallets, ...records } = found
  const data = await composeTransferData({
    ...records,
    backgroundApi,
    wallets: wallets.map((wallet) => localDb.refillWalletInfo({ wallet, allDevices: [] })),
  })
  return { madeAt, data }
}
