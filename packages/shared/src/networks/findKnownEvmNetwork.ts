import { buildCustomEvmNetworkId } from '@shared/accounts/accountNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { getPresetNetworks } from './presetNetworks'

/** A network that keeps its name and coin, whoever brings its node. Test networks may be called anything. */
export function findKnownEvmNetwork(chainId: number | string): ServerNetwork | undefined {
  const networkId = buildCustomEvmNetworkId({ chainId: String(chainId) })
  return getPresetNetworks().find(({ id, isTestnet }) => id === networkId && !isTestnet)
}
