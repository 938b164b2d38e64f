/*
 * Fetches an account through serviceAccount and picks the address for server requests from it,
 * returning both so that the caller needn't fetch the account again. The network decides which
 * address is taken.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ALL_NETWORK_ACCOUNT_MOCK_ADDRESS } from '@shared/constants/tokenAddresses'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** The address under which the wallet's server knows an account. */
export async function getAccountAddressInfoForApi({
  backgroundApi: { serviceAccount },
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  dbAccount?: DBAccount
}): Promise<{ address: string; account: NetworkAccount }> {
  const { networkId } = query
  const account = await serviceAccount.getAccount(query)
  // The address is a constant here, but the account is still fetched first, so its errors reach
  // the caller on all networks too.
  if (networkHelpers.isAllNetwork({ networkId })) {
    return { address: ALL_NETWORK_ACCOUNT_MOCK_ADDRESS, account }
  }
  const isLightning = networkHelpers.isLightningNetworkByNetworkId(networkId)
  // Lightning accounts go by the normalized address of the detail, not by the plain address field.
  const text = isLightning ? account.addressDetail.normalizedAddress : account.address
  return { address: foldEvmCase({ networkId, text }), account }
}
