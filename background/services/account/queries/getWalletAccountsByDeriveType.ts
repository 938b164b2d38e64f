/*
 * Groups the accounts of a wallet on one network by derive type. Indexed accounts, stored accounts
 * and derive types are loaded together, and then each derive type is matched against the same
 * stored accounts.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { WalletAccountsByDeriveType } from '@shared/types/walletAccountsByDeriveType'

/** What a wallet has on one network, by the way in which it is derived. Ways without accounts are left out. */
export async function getWalletAccountsByDeriveType({
  backgroundApi: { localDb, serviceAccount, serviceNetwork },
  walletId,
  networkId,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  networkId: string
}): Promise<WalletAccountsByDeriveType> {
  const [{ accounts: indexedAccounts }, { accounts: allDbAccounts }, deriveInfoMap] = await Promise.all([
    localDb.getIndexedAccountsOfWallet({ walletId }),
    localDb.getAllAccounts(),
    serviceNetwork.getDeriveInfoMapOfNetwork({ networkId }),
  ])
  // Has to come before the lookups: with an empty list the skip flag below has no effect, and each
  // missing account would be an error instead of being left out.
  if (allDbAccounts.length === 0) return {}
  const lists = await Promise.all(
    Object.entries(deriveInfoMap).map(async ([deriveType, deriveInfo]) => {
      // Indexed accounts that lack an account of this derive type are simply left out, as is
      // normal for a wallet that uses just some of them.
      const { accounts } = await serviceAccount.getAccountsByIndexedAccounts({
        indexedAccountIds: indexedAccounts.map(({ id }) => id),
        networkId,
        deriveType,
        allDbAccounts,
        skipDbQueryIfNotFoundFromAllDbAccounts: true,
      })
      return [deriveType, accounts.map((account) => ({ deriveType, deriveInfo, account }))] as const
    }),
  )
  return Object.fromEntries(lists.filter(([, accounts]) => accounts.length > 0))
}
