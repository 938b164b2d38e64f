import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { HomeAccount } from './useHomeAccount'

type AccountOnNetwork = { accountId: string; networkId: string }

/** The account itself or, where a network shows its address types as one, the account of each type. */
export async function listDerivedAccounts({
  accountId,
  networkId,
  indexedAccountId,
  mergesDeriveTypes,
}: HomeAccount): Promise<AccountOnNetwork[]> {
  if (!mergesDeriveTypes || !indexedAccountId) return [{ accountId, networkId }]
  const { serviceAccount } = backgroundApiProxy
  const { networkAccounts } = await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes({
    networkId,
    indexedAccountId,
    excludeEmptyAccount: true,
  })
  return networkAccounts.flatMap(({ account }) => (account ? [{ accountId: account.id, networkId }] : []))
}
