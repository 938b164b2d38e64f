import { findKnownEvmNetwork } from '@shared/networks/findKnownEvmNetwork'
import type { CustomNetworkInput } from './buildCustomNetwork'

/** As "Free testnet" Ethereum would have people give away their real coins: what they sign there counts on Ethereum. */
export function nameKnownNetwork<
  Input extends Pick<CustomNetworkInput, 'chainId' | 'networkName' | 'symbol'>,
>(input: Input): Input {
  const known = findKnownEvmNetwork(input.chainId)
  return known ? { ...input, networkName: known.name, symbol: known.symbol } : input
}
