/*
 * Finds the accounts that belong to a list of indexed accounts on one network, for one way of
 * deriving. Each indexed account id is turned into the id its account would have, which is then
 * looked up among the records the caller passed or, where allowed, through serviceAccount. On all
 * networks at once a made-up account takes the place of the lookup.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { NetworkAccount } from '@shared/types/networkAccount'

export type KnownAccounts = {
  /** What the caller has read already. */
  allDbAccounts?: readonly Readonly<DBAccount>[]
  /** Leaves out what isn't among those, unless there are none. Otherwise a missing account fails. */
  skipDbQueryIfNotFoundFromAllDbAccounts?: boolean
}

export async function getAccountsByIndexedAccounts({
  backgroundApi: { localDb, serviceAccount },
  indexedAccountIds,
  networkId,
  deriveType,
  allDbAccounts = [],
  skipDbQueryIfNotFoundFromAllDbAccounts,
}: KnownAccounts & {
  backgroundApi: BackgroundApi
  indexedAccountIds: string[]
  networkId: string
  deriveType: string
}): Promise<{ accounts: NetworkAccount[] }> {
  const isAllNetwork = networkHelpers.isAllNetwork({ networkId })
  // The flag has no effect on an empty list, so a caller with no records at all still gets a
  // lookup for each id.
  const mayQueryDb = !skipDbQueryIfNotFoundFromAllDbAccounts || allDbAccounts.length === 0

  const getAccountOf = async (indexedAccountId: string) => {
    if (isAllNetwork) return serviceAccount.getMockedAllNetworkAccount({ indexedAccountId })
    const accountId = await serviceAccount.getDbAccountIdFromIndexedAccountId({
      indexedAccountId,
      networkId,
      deriveType,
    })
    const account = allDbAccounts.find(({ id }) => id === accountId)
    if (!account) return mayQueryDb ? serviceAccount.getAccount({ accountId, networkId }) : undefined
    // The caller's may be the bare record, which doesn't know its name.
    const indexedAccount = await localDb.getIndexedAccountSafe({ id: indexedAccountId })
    const dbAccount = localDb.refillAccountInfo({ account, indexedAccount })
    return serviceAccount.getAccount({ accountId, networkId, dbAccount })
  }
  // The order follows indexedAccountIds, and one failing lookup fails the whole call. Accounts
  // left out below close the gap: with two ids and the first unknown, the second's account is at
  // position 0, so don't match results to ids by position.
  const accounts = await Promise.all(indexedAccountIds.map(getAccountOf))
  return { accounts: accounts.filter((account) => account !== undefined) }
}
