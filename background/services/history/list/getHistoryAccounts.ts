/*
 * Resolves an account and network to the addresses and xpubs by which history is stored and asked
 * for. An ordinary network gives exactly one entry, while the one for all networks is expanded by
 * serviceAllNetwork and may give none.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getApiAccount } from '../../account/queries/getApiAccount'
import type { ApiAccount } from '../../account/queries/ApiAccount'

export type StoredAccount = ApiAccount & { accountId: string }

/** The account itself, or all that an account of all networks stands for. */
export async function getHistoryAccounts({
  backgroundApi,
  excludeTestNetwork,
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  excludeTestNetwork?: boolean
}): Promise<StoredAccount[]> {
  if (!networkHelpers.isAllNetwork(query)) {
    return [{ ...(await getApiAccount({ ...query, backgroundApi })), accountId: query.accountId }]
  }
  const { serviceAllNetwork } = backgroundApi
  const { accountsInfo } = await serviceAllNetwork.getAllNetworkAccountsWithEnabledNetworks({
    ...query,
    excludeTestNetwork,
  })
  // An account with neither address nor xpub gives nothing to look up by, so it is dropped. With
  // one of the two it stays.
  return accountsInfo
    .map(({ accountId, networkId, apiAddress, accountXpub }) => ({
      accountId,
      networkId,
      accountAddress: apiAddress,
      xpub: accountXpub,
    }))
    .filter(({ accountAddress, xpub }) => accountAddress || xpub)
}
