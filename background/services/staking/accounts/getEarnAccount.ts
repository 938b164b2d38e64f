/*
 * Resolves an account id or an indexed account id to a single account on one network, together
 * with the address used for server requests. Missing ids, no match and failed lookups all end as
 * null. Only a query for all networks at once throws, because that check stands before the try.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { isTaprootAddress } from '@shared/accounts/taproot'
import { KelvraLocalError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'

export type EarnAccount = {
  walletId: string
  accountId: string
  networkId: string
  accountAddress: string
  account: NetworkAccount
}

type Query = {
  backgroundApi: BackgroundApi
  accountId?: string
  networkId: string
  indexedAccountId?: string
  /** Of Bitcoin's addresses, only these can earn with some providers. */
  btcOnlyTaproot?: boolean
}

/** The account that earns on one network; null where there is none. */
export async function getEarnAccount(query: Query): Promise<EarnAccount | null> {
  const { backgroundApi, accountId, networkId, indexedAccountId } = query
  if (!accountId && !indexedAccountId) return null
  if (networkHelpers.isAllNetwork({ networkId })) {
    throw new KelvraLocalError('networkId should not be all network')
  }
  try {
    const account = await findAccount(query)
    if (!account) return null
    const { id } = account
    return {
      walletId: accountHelpers.getWalletIdFromAccountId({ accountId: id }),
      accountId: id,
      networkId,
      accountAddress: await backgroundApi.serviceAccount.getAccountAddressForApi({
        accountId: id,
        networkId,
      }),
      account,
    }
  } catch {
    // Errors from the account lookup and from the address lookup both end here, so a caller can't
    // tell a failure from an absent account.
    return null
  }
}

async function findAccount({
  backgroundApi: { serviceAccount, serviceNetwork },
  accountId = '',
  networkId,
  indexedAccountId,
  btcOnlyTaproot,
}: Query): Promise<NetworkAccount | undefined> {
  const isTaprootNeeded = btcOnlyTaproot && networkHelpers.isBTCNetwork(networkId)
  // An indexed id wins over accountId unless accountId is one of the "others" accounts. Without an
  // indexed id, getEarnAccount has already made sure that accountId is filled.
  if (!indexedAccountId || accountHelpers.isOthersAccount({ accountId })) {
    const account = await serviceAccount.getAccount({ accountId, networkId })
    return isTaprootNeeded && !isTaprootAddress(account.address) ? undefined : account
  }
  // BIP86 is the Taproot derivation, so it overrides the network's global choice, and this path
  // needs no address check.
  const deriveType = isTaprootNeeded
    ? 'BIP86'
    : ((await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default')
  return serviceAccount.getNetworkAccount({ indexedAccountId, networkId, deriveType })
}
