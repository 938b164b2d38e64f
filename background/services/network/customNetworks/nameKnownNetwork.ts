import { buildCustomEvmNetworkId } from '@shared/accounts/accountNetworks'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { CustomNetworkInput } from './buildCustomNetwork'

/**
 * A known network keeps its name and coin, whoever brings its node. As "Free testnet" Ethereum would have people give
 * away their real coins: what they sign there counts on Ethereum. Test networks may be called anything.
 */
export function nameKnownNetwork<
  Input extends Pick<CustomNetworkInput, 'chainId' | 'networkName' | 'symbol'>,
>(input: Input): Input {
  const networkId = buildCustomEvmNetworkId({ chainId: String(input.chainId) })
  const known = getPresetNetworks().find(({ id, isTestnet }) => id === networkId && !isTestnet)
  return known ? { ...input, networkName: known.name, symbol: known.symbol } : input
}
