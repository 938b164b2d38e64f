import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { AllNetworkAccountInfo } from './AllNetworkAccountInfo'
import { findAccountsOnNetworks } from './findAccountsOnNetworks'
import type { AccountOnNetwork } from './findAccountsOnNetworks'
import { getNetworkIdsOfView } from './getNetworkIdsOfView'

export type AllNetworkAccountsQuery = {
  /** May be empty when the indexed account is given. */
  accountId: string
  /** That of all networks, as a rule. */
  networkId: string
  indexedAccountId?: string
  /** Needed for a single network. */
  deriveType?: string
  excludeTestNetwork?: boolean
  /** Only what the user wants to see among all networks. */
  networksEnabledOnly?: boolean
  /** Also when the network is a single one. */
  fetchAllNetworkAccounts?: boolean
}

/** In the order of the network list. An account that doesn't exist yet has no address. */
export async function getAllNetworkAccounts({
  backgroundApi,
  ...query
}: AllNetworkAccountsQuery & { backgroundApi: BackgroundApi }): Promise<{
  accountsInfo: AllNetworkAccountInfo[]
}> {
  const { allNetworkAccountPerf } = defaultLogger.account
  allNetworkAccountPerf.getAllNetworkAccountsStart()
  const { accountId, networkId, deriveType, fetchAllNetworkAccounts } = query
  const indexedAccountId =
    query.indexedAccountId || (await findIndexedAccountId({ backgroundApi, accountId }))
  const dbAccounts = await backgroundApi.serviceAllNetwork.getAllNetworkDbAccounts({
    networkId,
    singleNetworkDeriveType: deriveType,
    indexedAccountId,
    othersWalletAccountId: accountId,
    fetchAllNetworkAccounts,
  })

  const isAllNetwork = fetchAllNetworkAccounts || networkHelpers.isAllNetwork({ networkId })
  const networkIds = isAllNetwork ? await getNetworkIdsOfView({ ...query, backgroundApi }) : [networkId]
  const found = await findAccountsOnNetworks({
    backgroundApi,
    networkIds,
    indexedAccountId,
    dbAccounts,
    deriveType: isAllNetwork ? undefined : deriveType,
    // This is what the home screen adds up: coins must not vanish from it with another choice of type.
    allTypes: query.networksEnabledOnly,
  })
  const accountsInfo = await Promise.all(found.map((account) => addAddress({ backgroundApi, account })))
  allNetworkAccountPerf.getAllNetworkAccountsEnd()
  return { accountsInfo }
}

async function findIndexedAccountId({
  backgroundApi: { serviceAccount },
  accountId,
}: {
  backgroundApi: BackgroundApi
  accountId: string
}): Promise<string | undefined> {
  if (accountHelpers.isAllNetworkMockAccount({ accountId })) {
    return accountHelpers.buildAllNetworkIndexedAccountIdFromAccountId({ accountId })
  }
  return (await serviceAccount.getDBAccountSafe({ accountId }))?.indexedAccountId
}

async function addAddress({
  backgroundApi: { serviceAccount },
  account,
}: {
  backgroundApi: BackgroundApi
  account: AccountOnNetwork
}): Promise<AllNetworkAccountInfo> {
  if (!account.dbAccount) return { ...account, apiAddress: '' }
  const [apiAddress, accountXpub] = await Promise.all([
    serviceAccount.getAccountAddressForApi(account),
    serviceAccount.getAccountXpub(account),
  ])
  return { ...account, apiAddress, accountXpub, pub: account.dbAccount.pub }
}
