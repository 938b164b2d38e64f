/*
 * Turns the chain and the addresses that a page's wallet shares into the address map and starting
 * network of an account.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

/** A page's wallet has the same addresses on all EVM networks, and is on one of them. */
export async function buildEvmConnectedAddressMap({
  backgroundApi: { serviceNetwork },
  chainId,
  accounts,
}: {
  backgroundApi: BackgroundApi
  chainId: number | string
  accounts: readonly string[]
}) {
  const networkId = accountHelpers.buildCustomEvmNetworkId({ chainId: String(chainId) })
  const isKnown = (await serviceNetwork.getNetworkSafe({ networkId })) !== undefined
  // A chain unknown to the app doesn't fail the connection: the account starts on Ethereum, and
  // the unknown network is named in notSupportedNetworkIds for the caller.
  const createAtNetwork = isKnown ? networkId : presetNetworksMap.eth.id
  const joined = accounts.join(',')
  return {
    impl: IMPL_EVM,
    createAtNetwork,
    addresses: { [createAtNetwork]: joined, [IMPL_EVM]: joined },
    notSupportedNetworkIds: isKnown ? [] : [networkId],
  }
}
