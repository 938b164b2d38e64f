/*
 * Lists network ids in the order that `getAllNetworks` gives, without the entry for all networks
 * itself. Test networks are left out on request. The user's switches are read on each call but
 * decide only when `networksEnabledOnly` is set; otherwise each network passes.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { networkHelpers } from '@shared/networks/networkHelpers'

/** The ids of the networks that the view of all networks has to show. */
export async function getNetworkIdsOfView({
  backgroundApi: { serviceAllNetwork, serviceNetwork },
  excludeTestNetwork,
  networksEnabledOnly,
}: {
  backgroundApi: BackgroundApi
  excludeTestNetwork?: boolean
  networksEnabledOnly?: boolean
}): Promise<string[]> {
  const { networks } = await serviceNetwork.getAllNetworks({
    excludeAllNetworkItem: true,
    excludeTestNetwork,
  })
  const state = await serviceAllNetwork.getAllNetworksState()
  return networks
    .filter(
      ({ id: networkId, isTestnet }) =>
        !networksEnabledOnly ||
        networkHelpers.isEnabledNetworksInAllNetworks({ ...state, networkId, isTestnet }),
    )
    .map(({ id }) => id)
}
