/*
 * Reads the stored accounts and, on request, separates those that are still in use from those
 * whose wallet or indexed account is gone. The wallets are loaded first because both the indexed
 * accounts and the accounts are judged against them. What was loaded on the way is returned as
 * well, to spare the caller another read.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { RefilledAccount, RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'

type AllAccounts = {
  accounts: RefilledAccount[]
  allIndexedAccounts: DBIndexedAccount[]
  indexedAccountsRemoved: DBIndexedAccount[]
  // Only with `filterRemoved`:
  /** Those whose wallet or indexed account is gone. */
  accountsRemoved?: DBAccount[]
  allWallets?: RefilledWallet[]
  allDevices?: RefilledDevice[]
}

export async function getAllAccounts({
  backgroundApi: { localDb, serviceAccount },
  ids,
  filterRemoved,
}: {
  backgroundApi: BackgroundApi
  ids?: string[]
  filterRemoved?: boolean
}): Promise<AllAccounts> {
  const { accounts } = await localDb.getAllAccounts({ ids })
  // The empty lists mean that nothing was looked up, not that there are no indexed accounts. URL
  // accounts are still among the accounts here.
  if (!filterRemoved) return { accounts, allIndexedAccounts: [], indexedAccountsRemoved: [] }

  const { wallets: allWallets, allDevices } = await serviceAccount.getAllWallets()
  const { indexedAccounts: allIndexedAccounts, indexedAccountsRemoved } =
    await serviceAccount.getAllIndexedAccounts({ allWallets, filterRemoved })
  // A temporary wallet that counts as removed stays in allWallets but is missing from this set, so
  // its accounts end up in accountsRemoved.
  const walletIds = new Set(
    allWallets.filter((wallet) => !localDb.isTempWalletRemoved({ wallet })).map(({ id }) => id),
  )
  const indexedAccountsById = new Map(
    allIndexedAccounts.map((indexedAccount) => [indexedAccount.id, indexedAccount]),
  )
  // Either loss is enough. An account without a wallet id or without an indexed account isn't
  // judged on that point.
  const isRemoved = ({ id: accountId, indexedAccountId }: DBAccount) => {
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    return Boolean(
      (walletId && !walletIds.has(walletId)) ||
      (indexedAccountId && !indexedAccountsById.has(indexedAccountId)),
    )
  }
  // URL accounts appear in neither list, whether or not their wallet exists.
  const listed = accounts.filter(({ id: accountId }) => !accountHelpers.isUrlAccountFn({ accountId }))
  return {
    accounts: listed
      .filter((account) => !isRemoved(account))
      .map((account) => {
        const indexedAccount = indexedAccountsById.get(account.indexedAccountId ?? '')
        return localDb.refillAccountInfo({ account, indexedAccount })
      }),
    accountsRemoved: listed.filter(isRemoved),
    allWallets,
    allDevices,
    allIndexedAccounts,
    indexedAccountsRemoved,
  }
}
