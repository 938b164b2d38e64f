import { ENetworkStatus } from '@shared/enums/networkStatus'
import type { ServerNetwork } from '@shared/types/serverNetwork'

type PresetNetworkFields = Pick<
  ServerNetwork,
  'impl' | 'chainId' | 'shortcode' | 'name' | 'symbol' | 'decimals' | 'explorerURL'
> &
  Partial<ServerNetwork>

/** Fills in what most preset networks have in common; fees are counted in the coin itself. */
export function createPresetNetwork(fields: PresetNetworkFields): ServerNetwork {
  return {
    id: `${fields.impl}--${fields.chainId}`,
    code: fields.shortcode,
    shortname: fields.name,
    logoURI: '',
    feeMeta: { decimals: fields.decimals, symbol: fields.symbol },
    status: ENetworkStatus.LISTED,
    isTestnet: false,
    defaultEnabled: true,
    backendIndex: true,
    ...fields,
  }
}
