import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { TransferData } from '@shared/types/transferData'
import { composeTransferData } from '../transfer/export/buildTransferData'
import { findLostSecretIds, hasLostWallets, isReplaceable } from './accountBucket'
import { isCopyDue } from './isCopyDue'

const getOwnerId = (credentialId: string) =>
  accountHelpers.getAccountIdFromTonMnemonicCredentialId({ credentialId })

/**
 * What only the copy still has, while the database has gone on without it. Taking that one's place would lose what came
 * since, so these wallets are handed out as if another phone had sent them: each gets a free id.
 */
export async function findWalletsToAdd(
  backgroundApi: BackgroundApi,
): Promise<{ madeAt: number; data: TransferData } | undefined> {
  const { localDb } = backgroundApi
  const db = await localDb.ready
  if (!(await localDb.hasBackup())) return undefined
  const found = await localDb.withBackup(async (backup) => {
    const databases = { db, backup, isCopyDue: await isCopyDue(backgroundApi) }
    const [made] = backup.getAll({ store: 'Backup' })
    if (!made || !hasLostWallets(databases) || isReplaceable(databases)) return undefined
    const ownerIds = new Set(findLostSecretIds(databases).map(getOwnerId))
    const isLost = ({ id: accountId }: { id: string }) =>
      ownerIds.has(accountId) || ownerIds.has(accountHelpers.getWalletIdFromAccountId({ accountId }))
    return {
      madeAt: made.madeAt,
      wallets: backup.getAll({ store: 'Wallet' }).filter(({ id }) => ownerIds.has(id)),
      accounts: backup.getAll({ store: 'Account' }).filter(isLost),
      indexedAccounts: backup.getAll({ store: 'IndexedAccount' }).filter(isLost),
      credentials: backup.getAll({ store: 'Credential' }).filter(({ id }) => ownerIds.has(getOwnerId(id))),
    }
  })
  if (!found) return undefined
  const { madeAt, wallets, ...records } = found
  const data = await composeTransferData({
    ...records,
    backgroundApi,
    wallets: wallets.map((wallet) => localDb.refillWalletInfo({ wallet, allDevices: [] })),
  })
  return { madeAt, data }
}
