import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { RefilledAccount } from '@shared/types/refilledRecords'

/** Without the detail, the account has no address on the network, nor on its own. */
export type SingletonAccount = RefilledAccount & Partial<Pick<NetworkAccount, 'addressDetail'>>

/** Of a wallet that holds single accounts, in their order. */
export async function getSingletonAccountsOfWallet({
  backgroundApi: { localDb, serviceAccount },
  walletId,
  activeNetworkId,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  /** Accounts that don't fit it come as they are on their own network. */
  activeNetworkId?: string
}): Promise<{ accounts: SingletonAccount[] }> {
  const { accounts, removedAccountIds: ids = [] } = await localDb.getSingletonAccountsOfWallet({ walletId })
  if (ids.length > 0) {
    void runAndLogFailure('Removed accounts could not be taken out of their wallet', () =>
      localDb.removeAccountsByIds({ ids }),
    )
  }
  const getOnNetwork = async (account: RefilledAccount): Promise<SingletonAccount> => {
    const networkId = accountHelpers.getAccountCompatibleNetwork({ account, networkId: activeNetworkId })
    if (!networkId) return account
    return serviceAccount.getAccount({ accountId: account.id, networkId, dbAccount: account })
  }
  return {
    accounts: await Promise.all(accounts.map((account) => getOnNetwork(account).catch(() => account))),
  }
}
