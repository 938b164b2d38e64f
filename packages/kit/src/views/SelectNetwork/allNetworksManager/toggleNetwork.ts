/*
 * Works out from two records of choices whether a network is enabled, and flips that.
 */
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type NetworksState = {
  enabledNetworks: Record<string, boolean>
  disabledNetworks: Record<string, boolean>
}

export const checkIsEnabled = (
  state: NetworksState,
  { id: networkId, isTestnet }: Pick<ServerNetwork, 'id' | 'isTestnet'>,
) => networkHelpers.isEnabledNetworksInAllNetworks({ ...state, networkId, isTestnet })

/**
 * Both records get the network, with opposite values: one that is enabled now becomes false in the
 * first and true in the second. The given state is left unchanged, so React sees a new object.
 */
export function toggleNetwork(state: NetworksState, network: ServerNetwork): NetworksState {
  const isEnabled = checkIsEnabled(state, network)
  return {
    enabledNetworks: { ...state.enabledNetworks, [network.id]: !isEnabled },
    disabledNetworks: { ...state.disabledNetworks, [network.id]: isEnabled },
  }
}
