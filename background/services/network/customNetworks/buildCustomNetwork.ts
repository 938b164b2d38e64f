import { buildCustomEvmNetworkId } from '@shared/accounts/accountNetworks'
import { ENetworkStatus } from '@shared/enums/networkStatus'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** What the user types to add a network. */
export type CustomNetworkInput = {
  chainId: number
  networkName: string
  symbol: string
  rpcUrl: string
  blockExplorerUrl: string
}

/** The id is the one that a preset or server network of the same chain has. */
export function buildCustomNetwork({
  chainId,
  networkName,
  symbol,
  blockExplorerUrl,
  isEIP1559FeeEnabled,
}: Omit<CustomNetworkInput, 'rpcUrl'> & { isEIP1559FeeEnabled: boolean }): ServerNetwork {
  return {
    impl: IMPL_EVM,
    chainId: String(chainId),
    id: buildCustomEvmNetworkId({ chainId: String(chainId) }),
    name: networkName,
    code: networkName,
    shortcode: networkName,
    shortname: networkName,
    symbol,
    decimals: 18,
    feeMeta: { decimals: 9, symbol: 'Gwei', isEIP1559FeeEnabled, isWithL1BaseFee: false },
    status: ENetworkStatus.LISTED,
    isTestnet: false,
    logoURI: '',
    defaultEnabled: true,
    backendIndex: false,
    explorerURL: blockExplorerUrl,
    isCustomNetwork: true,
  }
}
