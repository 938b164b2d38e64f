import { networkHelpers } from '@shared/networks/networkHelpers'
import type { MarketNetwork } from '@shared/types/marketToken'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** Has a market on the server, and no tokens in it. */
const leftOut = 'evm--88813'

/** The networks of the market in their order, as the app knows them; of others, the server has name and picture. */
export function buildMarketNetworks(
  listed: readonly MarketNetwork[],
  known: readonly ServerNetwork[],
): ServerNetwork[] {
  return listed
    .toSorted((a, b) => a.index - b.index)
    .flatMap(({ networkId, name, logoUrl }) => {
      if (!networkId || networkId === leftOut) return []
      const own = known.find(({ id }) => id === networkId)
      if (own) return own
      const preset = networkHelpers.getLocalNetworkInfo(networkId)
      return preset ? { ...preset, name: name || preset.name, logoURI: logoUrl || preset.logoURI } : []
    })
}
