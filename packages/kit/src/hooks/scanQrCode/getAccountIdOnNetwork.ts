/*
 * Looks among the accounts that share an indexed account for one on the wanted network, and asks
 * the account service to create it if none is there. The id of either is returned.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** The same account on another network, created there if need be. Nothing for accounts that stand by themselves. */
export async function getAccountIdOnNetwork({
  account: { id: accountId, indexedAccountId },
  network,
}: {
  account: Pick<NetworkAccount, 'id' | 'indexedAccountId'>
  network?: Pick<ServerNetwork, 'id' | 'impl'>
}): Promise<string | undefined> {
  if (!indexedAccountId) return undefined
  const { serviceAccount } = backgroundApiProxy
  const { accounts } = await serviceAccount.getAccountsInSameIndexedAccountId({ indexedAccountId })
  // Compared by impl and not by network id, so one account serves all networks of the same impl.
  const known = accounts.find(({ impl }) => impl === network?.impl)
  // Without an account id there is no wallet to derive a new address from, so the search ends with
  // what was found, even if that is nothing.
  if (known || !accountId) return known?.id
  const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
  const created = await serviceAccount.createAddressIfNotExists(
    { walletId, networkId: network?.id ?? '', accountId, indexedAccountId },
    { allowWatchAccount: false },
  )
  return created?.id
}
