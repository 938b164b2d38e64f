/*
 * Resolves the shown account to pairs of account and network. A single network is left to
 * `listDerivedAccounts`, which gives ids alone; for all networks, the background's list is
 * filtered and reshaped, with address, xpub and database account carried over.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import { listDerivedAccounts } from './listDerivedAccounts'
import type { HomeAccount } from './useHomeAccount'

export type TokenAccount = {
  accountId: string
  networkId: string
  // What is known already saves looking it up.
  accountAddress?: string
  xpub?: string
  dbAccount?: DBAccount
}

/** The accounts on single networks whose tokens make up the list. */
export async function listTokenAccounts(account: HomeAccount): Promise<TokenAccount[]> {
  if (!networkHelpers.isAllNetwork(account)) return listDerivedAccounts(account)
  const { serviceAllNetwork } = backgroundApiProxy
  const { accountsInfo } = await serviceAllNetwork.getAllNetworkAccountsWithEnabledNetworks(account)
  // An entry with neither address nor xpub is dropped. One of them is enough, so don't count on
  // both.
  return accountsInfo
    .filter(({ apiAddress, accountXpub }) => apiAddress || accountXpub)
    .map(({ accountId, networkId, apiAddress, accountXpub, dbAccount }) => ({
      accountId,
      networkId,
      accountAddress: apiAddress,
      xpub: accountXpub,
      dbAccount,
    }))
}
