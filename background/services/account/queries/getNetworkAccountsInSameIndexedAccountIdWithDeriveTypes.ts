/*
 * Lists the accounts of one indexed account on one network, with an entry for each derive type
 * that the network offers. The network is checked first, then every derive type is looked up side
 * by side through getAccountsByIndexedAccounts. Records that the caller already has are handed
 * through to that lookup unchanged.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { KnownAccounts } from './getAccountsByIndexedAccounts'

type AccountOfDeriveType = {
  deriveType: string
  deriveInfo: AccountDeriveInfo
  /** Missing while there is none. */
  account?: NetworkAccount
}

/** One entry for each way in which the network derives accounts, in their order. */
export async function getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes({
  backgroundApi: { serviceAccount, serviceNetwork },
  networkId,
  indexedAccountId,
  excludeEmptyAccount,
  ...knownAccounts
}: KnownAccounts & {
  backgroundApi: BackgroundApi
  networkId: string
  indexedAccountId: string
  excludeEmptyAccount?: boolean
}): Promise<{ networkAccounts: AccountOfDeriveType[]; network: ServerNetwork }> {
  const network = await serviceNetwork.getNetworkSafe({ networkId })
  if (!network) throw new KelvraLocalError('Network not found')

  const getAccountOf = async (deriveType: string) => {
    // The spread comes first, so what the caller knows can't replace the ids, the network or the
    // derive type set here.
    const { accounts } = await serviceAccount.getAccountsByIndexedAccounts({
      ...knownAccounts,
      indexedAccountIds: [indexedAccountId],
      networkId,
      deriveType,
    })
    // One id goes in, so there is one account at most. The list is empty when the skip flag left
    // the account out.
    return accounts[0]
  }
  const deriveInfoMap = await serviceNetwork.getDeriveInfoMapOfNetwork({ networkId })
  // Each lookup catches its own failure, so a derive type without an account doesn't cost the
  // others theirs.
  const networkAccounts = await Promise.all(
    Object.entries(deriveInfoMap).map(async ([deriveType, deriveInfo]) => ({
      deriveType,
      deriveInfo,
      account: await getAccountOf(deriveType).catch(() => undefined),
    })),
  )
  // Entries are dropped only after all lookups are done, so excludeEmptyAccount shortens the list
  // but saves no work.
  return {
    networkAccounts: excludeEmptyAccount ? networkAccounts.filter(({ account }) => account) : networkAccounts,
    network,
  }
}
