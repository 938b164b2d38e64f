import { getPresetNetworks } from '@shared/networks/presetNetworks'

/** Empty for a network that didn't come with the app. */
export const getNetworkLogoUri = (networkId: string): string =>
  getPresetNetworks().find(({ id }) => id === networkId)?.logoURI ?? ''
