/*
 * Turns an account id and a network id into the account as it looks on that network. For a real
 * network the chain's vault builds it. For all networks at once there are two ways: a single
 * account is first moved to its own network and then goes through the same vault call, while any
 * other account is made up by serviceAccount from its indexed account. A record that the caller
 * passes along saves a read on the way.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { NetworkAccount } from '@shared/types/networkAccount'

type AccountQuery = {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  /** What the caller has read already. */
  dbAccount?: DBAccount
}

/** On all networks at once, an account of a phrase or a device is a made-up one. A single account is shown as it is. */
export async function getAccount({
  indexedAccountId,
  ...query
}: AccountQuery & { indexedAccountId?: string }): Promise<NetworkAccount> {
  const { accountId, networkId } = query
  if (!accountId) throw new KelvraLocalError('getAccount ERROR: accountId is required')
  if (!networkId) throw new KelvraLocalError('getAccount ERROR: networkId is required')
  if (!networkHelpers.isAllNetwork({ networkId })) return getAccountOnNetwork(query)
  // Has to come before the made-up account, which needs an indexed account to be built from.
  if (accountHelpers.isOthersAccount({ accountId })) return getSingleAccountOnItsNetwork(query)

  const account = await query.backgroundApi.serviceAccount.getMockedAllNetworkAccount({
    indexedAccountId:
      indexedAccountId || accountHelpers.buildAllNetworkIndexedAccountIdFromAccountId({ accountId }),
  })
  // The made-up account has an id of its own, derived for the all-networks entry. An id from a
  // real network, such as "hd-1--m/44'/60'/0'/0/0", doesn't equal it and is refused here, so the
  // caller never gets an account other than the one asked for.
  if (account.id !== accountId) {
    throw new KelvraLocalError('getAccount ERROR: allNetworkAccount accountId not match')
  }
  return account
}

async function getAccountOnNetwork({ accountId, networkId, dbAccount }: AccountQuery) {
  const vault = await vaultFactory.getVault({ networkId, accountId })
  return vault.getAccount({ dbAccount })
}

async function getSingleAccountOnItsNetwork(query: AccountQuery) {
  const { backgroundApi, accountId, dbAccount: known } = query
  // A record with another id is ignored and the right one is read, since the network below is
  // taken from this record.
  const dbAccount = known?.id === accountId ? known : await backgroundApi.localDb.getAccount({ accountId })
  const networkId = accountHelpers.getAccountCompatibleNetwork({ account: dbAccount })
  if (!networkId) throw new KelvraLocalError('getAccount ERROR: the account has no network')
  if (networkHelpers.isAllNetwork({ networkId })) {
    throw new KelvraLocalError('getAccount ERROR: realNetworkId can not be allnetwork')
  }
  // The keys after the spread win, so the vault gets the account's own network in place of the
  // all-networks id in the query.
  return getAccountOnNetwork({ ...query, networkId, dbAccount })
}
