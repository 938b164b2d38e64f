/*
 * Turns the accounts of a query into the short records that API requests take, and on request
 * drops those on networks that the wallet can't use. The accounts come from `serviceAllNetwork`;
 * the compatibility check runs afterwards, on the network ids of the finished records.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { AllNetworkAccountsQuery } from './getAllNetworkAccounts'

type AllNetworkAccountForApi = {
  accountId?: string
  networkId: string
  /** Empty where there is no account yet. */
  accountAddress: string
  accountXpub?: string
}

/** The accounts as requests about all networks name them. */
export async function buildAllNetworkAccountsForApiParam({
  backgroundApi: { serviceAllNetwork, serviceNetwork },
  withoutAccountId,
  excludeIncompatibleWithWalletAccounts,
  ...query
}: AllNetworkAccountsQuery & {
  backgroundApi: BackgroundApi
  withoutAccountId?: boolean
  /** Leaves out networks that the wallet's device doesn't support. */
  excludeIncompatibleWithWalletAccounts?: boolean
}): Promise<{ allNetworkAccounts: AllNetworkAccountForApi[] }> {
  // `??` keeps an explicit false, which asks for networks that the user switched off as well.
  const { accountsInfo } = await serviceAllNetwork.getAllNetworkAccounts({
    ...query,
    networksEnabledOnly: query.networksEnabledOnly ?? true,
  })
  // Spreading `false` adds no key, so with `withoutAccountId` the `accountId` is absent rather
  // than undefined.
  const allNetworkAccounts = accountsInfo.map(({ accountId, networkId, apiAddress, accountXpub }) => ({
    ...(!withoutAccountId && { accountId }),
    networkId,
    accountAddress: apiAddress,
    accountXpub,
  }))
  if (!excludeIncompatibleWithWalletAccounts) return { allNetworkAccounts }

  // `||` passes over an empty `accountId` and takes the indexed one. For example, 'hw-1--a' leads
  // to the wallet 'hw-1'.
  const { networkIdsIncompatible } = await serviceNetwork.getNetworkIdsCompatibleWithWalletId({
    networkIds: allNetworkAccounts.map(({ networkId }) => networkId),
    walletId: accountHelpers.getWalletIdFromAccountId({
      accountId: query.accountId || query.indexedAccountId,
    }),
  })
  const excluded = new Set(networkIdsIncompatible)
  return { allNetworkAccounts: allNetworkAccounts.filter(({ networkId }) => !excluded.has(networkId)) }
}
