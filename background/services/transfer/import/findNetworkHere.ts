import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

/** The other phone may know EVM networks that this one doesn't. Their accounts are the same as Ethereum's. */
export async function findNetworkHere({
  backgroundApi: { serviceNetwork },
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkId: string | undefined
}): Promise<string> {
  if (!networkId) throw new KelvraLocalError('NetworkId is required')
  const isKnown =
    !networkHelpers.isEvmNetwork({ networkId }) || (await serviceNetwork.getNetworkSafe({ networkId }))
  return isKnown ? networkId : presetNetworksMap.eth.id
}
