/*
 * Gathers an owner's accounts across networks and keeps those that can earn. The second function
 * builds on the first and narrows its result to at most one entry for each earning network, in the
 * order of earnMainnetNetworkIds.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { isTaprootAddress } from '@shared/accounts/taproot'
import { earnMainnetNetworkIds } from '@shared/earn/earnMainnetNetworkIds'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { EarnAccountParam } from '@shared/types/earn'
import type { AllNetworkAccountInfo } from '../../account/allNetworks/AllNetworkAccountInfo'

export type EarnOwner = { accountId: string; networkId: string; indexedAccountId?: string }

/** What an account is on the networks, as far as it can earn there. */
export async function getEarnAvailableAccounts({
  backgroundApi: { serviceAccount, serviceAllNetwork },
  ...owner
}: EarnOwner & { backgroundApi: BackgroundApi }): Promise<AllNetworkAccountInfo[]> {
  const { accountId, indexedAccountId } = owner
  const isSingle = accountHelpers.isOthersAccount({ accountId })
  const { accountsInfo } = await serviceAllNetwork.getAllNetworkAccounts({
    ...owner,
    fetchAllNetworkAccounts: !isSingle,
  })
  // The wallet id can be derived from either id; accountId goes first, and an empty one falls
  // through to indexedAccountId.
  const walletId = accountHelpers.getWalletIdFromAccountId({ accountId: accountId || indexedAccountId || '' })
  const isBtcOnly = await serviceAccount.isBtcOnlyFirmwareByWalletId({ walletId })
  // Bitcoin accounts stay only with a Taproot address. Accounts on other networks all drop out
  // when the wallet runs Bitcoin-only firmware.
  return accountsInfo.filter(({ networkId, apiAddress }) =>
    networkHelpers.isBTCNetwork(networkId) ? isTaprootAddress(apiAddress) : !isBtcOnly,
  )
}

/** The same as the server is asked about them: one account for each network. */
export async function getEarnAvailableAccountsParams(
  query: EarnOwner & { backgroundApi: BackgroundApi },
): Promise<EarnAccountParam[]> {
  const accounts = await getEarnAvailableAccounts(query)
  return earnMainnetNetworkIds.flatMap((networkId) => {
    // The first match wins: of two Taproot accounts on the same network, the second is left out. A
    // network without an account or address adds nothing.
    const account = accounts.find((known) => known.networkId === networkId)
    if (!account?.apiAddress) return []
    const { apiAddress: accountAddress, pub } = account
    return [{ accountAddress, networkId, ...(pub && { publicKey: pub }) }]
  })
}
