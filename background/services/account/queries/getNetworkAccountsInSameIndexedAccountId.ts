/*
 * Shows which account one indexed account has on each of several networks. The stored accounts are
 * read once and shared by the lookups, which run side by side, one for each network. Each lookup
 * picks a stored account that fits its network and has serviceAccount turn it into a network
 * account. Both the whole run and the single lookups are timed.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { createPerf } from '@shared/helpers/createPerf'
import { EPerformanceTimerLogNames } from '@shared/helpers/EPerformanceTimerLogNames'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { RefilledAccount } from '@shared/types/refilledRecords'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/**
 * One name times the whole call, the other each network's part of it.
 */
const {
  serviceAccount__getNetworkAccountsInSameIndexedAccountId: allName,
  serviceAccount__getNetworkAccountsInSameIndexedAccountId_EachAccount: eachName,
} = EPerformanceTimerLogNames

type AccountOfNetwork = {
  network: ServerNetwork
  /** The one that the user chose for the network. */
  accountDeriveType: string
  /** Missing while there is none. */
  account?: NetworkAccount
}

/** In the order of the networks, all of which must be known. */
export async function getNetworkAccountsInSameIndexedAccountId({
  backgroundApi,
  indexedAccountId,
  networkIds,
}: {
  backgroundApi: BackgroundApi
  indexedAccountId: string
  networkIds: string[]
}): Promise<AccountOfNetwork[]> {
  const perf = createPerf({ name: allName, params: { indexedAccountId } })
  perf.markStart('getAccountsInSameIndexedAccountId')
  // Read once, before the fan-out, so that ten networks don't cause ten reads of the same
  // accounts.
  const { accounts } = await backgroundApi.localDb.getAccountsInSameIndexedAccountId({ indexedAccountId })
  perf.markEnd('getAccountsInSameIndexedAccountId')
  perf.markStart('getAccountsOfNetworks')
  // Keeps the order of networkIds. A network that can't be loaded fails the whole list, whereas a
  // failed account lookup leaves just its own entry without an account.
  const accountsOfNetworks = await Promise.all(
    networkIds.map((networkId) =>
      getAccountOfNetwork({ backgroundApi, indexedAccountId, networkId, accounts }),
    ),
  )
  perf.markEnd('getAccountsOfNetworks')
  perf.done()
  return accountsOfNetworks
}

async function getAccountOfNetwork({
  backgroundApi: { serviceAccount, serviceNetwork },
  indexedAccountId,
  networkId,
  accounts,
}: {
  backgroundApi: BackgroundApi
  indexedAccountId: string
  networkId: string
  accounts: RefilledAccount[]
}): Promise<AccountOfNetwork> {
  const perf = createPerf({ name: eachName, params: { networkId } })
  perf.markStart('getNetwork')
  const network = await serviceNetwork.getNetwork({ networkId })
  // Falls back to 'default' when there is no chosen derive type, since getNetworkAccount refuses
  // to go on without one.
  const accountDeriveType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
  perf.markEnd('getNetwork')
  perf.markStart('getNetworkAccount')
  // Takes the first account that fits the network, which may be derived in another way than
  // accountDeriveType. That is harmless, because getNetworkAccount compares ids and looks up the
  // right account if this isn't it.
  const dbAccount = accounts.find((account) =>
    accountHelpers.isAccountCompatibleWithNetwork({ account, networkId }),
  )
  // Without a fitting record nothing is looked up. An account that doesn't exist for the chosen
  // derive type makes the call fail, which is turned into a missing account.
  const account =
    dbAccount &&
    (await serviceAccount
      .getNetworkAccount({ dbAccount, networkId, deriveType: accountDeriveType, indexedAccountId })
      .catch(() => undefined))
  perf.markEnd('getNetworkAccount')
  perf.done()
  return { network, accountDeriveType, account }
}
