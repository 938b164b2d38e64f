import { presetNetworksMap } from '@shared/networks/presetNetworks'

/** Where devices have another name for a network than its chain id. */
const names: Readonly<Record<string, string>> = {
  [presetNetworksMap.assethubPolkadot.chainId]: 'polkadot-assethub',
}

export const getDeviceNetwork = (chainId: string): string => names[chainId] ?? chainId
