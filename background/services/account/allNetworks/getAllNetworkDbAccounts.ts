/*
 * Finds the stored accounts that a query about one network, or about all of them, is built on. An
 * account of a wallet with single accounts is read as it is. Otherwise the indexed account leads
 * to all its accounts or, for one network, to the one of the given derive type. Records whose
 * `impl` is that of all networks are filtered out at the end.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { IMPL_ALLNETWORKS } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'

type Query = {
  backgroundApi: BackgroundApi
  networkId: string
  singleNetworkDeriveType?: string
  indexedAccountId?: string
  /** An account of a wallet that holds single accounts. */
  othersWalletAccountId?: string
  /** Also when the network is a single one. */
  fetchAllNetworkAccounts?: boolean
}

/** The stored accounts behind an account of all networks, or of one. */
export async function getAllNetworkDbAccounts(query: Query): Promise<DBAccount[]> {
  const accounts = await readAccounts(query)
  return accounts.filter(({ impl }) => impl !== IMPL_ALLNETWORKS)
}

async function readAccounts({
  backgroundApi: { serviceAccount },
  networkId,
  singleNetworkDeriveType: deriveType,
  indexedAccountId,
  othersWalletAccountId: accountId,
  fetchAllNetworkAccounts = false,
}: Query): Promise<DBAccount[]> {
  // An indexed account takes precedence, so `accountId` may be passed along with it. This has to
  // come before the next check, which would reject an account without an indexed one.
  if (accountId && !indexedAccountId && accountHelpers.isOthersAccount({ accountId })) {
    return [await serviceAccount.getDBAccount({ accountId })]
  }
  if (!indexedAccountId) {
    throw new KelvraLocalError('getAllNetworkDbAccounts ERROR: indexedAccountId is required')
  }
  if (fetchAllNetworkAccounts || networkHelpers.isAllNetwork({ networkId })) {
    return (await serviceAccount.getAccountsInSameIndexedAccountId({ indexedAccountId })).accounts
  }
  // Needed only from here on: the id of a single account depends on its type, while the branch
  // above takes the accounts of all types.
  if (!deriveType) throw new KelvraLocalError('getAllNetworkDbAccounts ERROR: deriveType is required')
  const id = await serviceAccount.getDbAccountIdFromIndexedAccountId({
    indexedAccountId,
    networkId,
    deriveType,
  })
  return [await serviceAccount.getDBAccount({ accountId: id })]
}
