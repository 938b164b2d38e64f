/*
 * Lists the networks for which the user may set a node. It joins the offered networks with presets
 * that aren't on offer, then keeps those whose vault settings allow a custom RPC.
 */
import { getVaultSettings, vaultLoaders } from '@chains/registry'
import { ENetworkStatus } from '@shared/enums/networkStatus'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { BackgroundApi } from '../../../api/BackgroundApi'

/** Also preset networks that are offered only once the user has given a node for them. */
export async function listCustomRpcNetworks({ serviceNetwork }: BackgroundApi): Promise<ServerNetwork[]> {
  const { networks: offered } = await serviceNetwork.getAllNetworks({ excludeAllNetworkItem: true })
  const offeredIds = new Set(offered.map(({ id }) => id))
  // Leaving out the offered ids keeps a network from appearing twice. Presets whose impl has no
  // vault loader are dropped before their settings are asked for below.
  const others = getPresetNetworks().filter(
    ({ id, impl, status, isAllNetworks }) =>
      !offeredIds.has(id) && !isAllNetworks && vaultLoaders.has(impl) && status === ENetworkStatus.LISTED,
  )
  const settled = await Promise.all(
    [...offered, ...others].map(async (network) => ({
      network,
      settings: await getVaultSettings({ networkId: network.id }),
    })),
  )
  return settled.filter(({ settings }) => settings.customRpcEnabled).map(({ network }) => network)
}
