import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** Those of the wallet's networks on which an account can have addresses of several types. */
export async function findNetworksWithAddressTypes(): Promise<ServerNetwork[]> {
  const { serviceNetwork } = backgroundApiProxy
  const { networks } = await serviceNetwork.getAllNetworks({ excludeAllNetworkItem: true })
  const settings = await Promise.all(
    networks.map(({ id: networkId }) => serviceNetwork.getVaultSettings({ networkId })),
  )
  return networks.filter((_, at) => Object.keys(settings[at]?.accountDeriveInfo ?? {}).length > 1)
}
