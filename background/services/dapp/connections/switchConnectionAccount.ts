/*
 * Tells whether a connected site could follow the account chosen in the wallet, and finds that
 * account. Both exported functions start from the site's injected accounts and give up unless
 * there is exactly one. With isOthersWallet, the account is taken by its accountId and networkId;
 * otherwise it is looked up by indexedAccountId on the network the site is already on. Neither
 * function changes the connection itself.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ConnectionAccountInfo } from '@background/dbs/simple/dappConnectionSlots'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** The wallet's account to which the browser could switch a site. */
type OfferedAccount = {
  backgroundApi: BackgroundApi
  origin: string
  accountId?: string
  indexedAccountId?: string
  networkId?: string
  isOthersWallet?: boolean
  deriveType?: string
}

/** Only a site with one account can follow the wallet's. */
async function findOnlyAccount({
  backgroundApi: { simpleDb },
  origin,
}: OfferedAccount): Promise<ConnectionAccountInfo | undefined> {
  const accounts = await simpleDb.dappConnection.findInjectedAccountsInfoByOrigin(origin)
  return accounts?.length === 1 ? accounts[0] : undefined
}

/** On the network on which the site is connected. */
function findIndexedAccount({
  backgroundApi: { serviceAccount },
  connected,
  indexedAccountId,
  ...offered
}: OfferedAccount & { connected: ConnectionAccountInfo }): Promise<NetworkAccount> | undefined {
  const { networkId = '' } = connected
  // On a BTC network the site's own derive type is kept, so the offered one has no effect there.
  const deriveType = networkHelpers.isBTCNetwork(networkId) ? connected.deriveType : offered.deriveType
  if (!deriveType || !indexedAccountId) return undefined
  return serviceAccount.getNetworkAccount({ indexedAccountId, networkId, deriveType })
}

export async function isSupportSwitchDAppConnectionAccount(
  offered: OfferedAccount,
): Promise<{ supportSwitchConnectionAccount: boolean; accountExist: boolean }> {
  const { backgroundApi, accountId, indexedAccountId, isOthersWallet, networkId } = offered
  const answer = (supportSwitchConnectionAccount: boolean, accountExist: boolean) => ({
    supportSwitchConnectionAccount,
    accountExist,
  })
  const connected = await findOnlyAccount(offered)
  if (!connected) return answer(false, false)
  if (accountId && accountId === connected.accountId) return answer(false, true)
  if (isOthersWallet && accountId && networkId) {
    // Two EVM networks match even if their ids differ; for the others, the ids have to be equal.
    const isEvm = [networkId, connected.networkId].every((id) =>
      networkHelpers.isEvmNetwork({ networkId: id }),
    )
    return answer(isEvm || networkId === connected.networkId, true)
  }
  if (!indexedAccountId) return answer(false, false)
  try {
    const account = await findIndexedAccount({ ...offered, backgroundApi, connected })
    // Without an account, the id is undefined and differs from a connected accountId, which gives
    // true and false, just as a failed lookup does below.
    return answer(account?.id !== connected.accountId, Boolean(account))
  } catch {
    return answer(true, false)
  }
}

export async function getDappConnectNetworkAccount(offered: OfferedAccount): Promise<NetworkAccount | null> {
  const { backgroundApi, accountId, isOthersWallet, networkId } = offered
  const connected = await findOnlyAccount(offered)
  if (!connected) return null
  try {
    if (isOthersWallet && accountId && networkId) {
      // The await keeps a rejection inside this try. With a bare return, the caller would get the
      // error instead of null.
      return await backgroundApi.serviceAccount.getAccount({ accountId, networkId })
    }
    return (await findIndexedAccount({ ...offered, connected })) ?? null
  } catch {
    return null
  }
}
