/*
 * Joins the server's swap networks with the app's own by id. Both are fetched at once, and if
 * either fails the whole call rejects.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EProtocolOfExchange } from '@shared/enums/swap'
import type { SwapNetwork } from '@shared/types/swapNetwork'

/** In the server's order, those that the app knows. */
export async function fetchSwapNetworks({
  backgroundApi,
}: {
  backgroundApi: BackgroundApi
}): Promise<SwapNetwork[]> {
  const [told, { networks }] = await Promise.all([
    backgroundApi.callServer('fetchSwapNetworks', { protocol: EProtocolOfExchange.ALL }),
    backgroundApi.serviceNetwork.getAllNetworks(),
  ])
  const networkById = new Map(networks.map((network) => [network.id, network]))
  // An empty array drops an unknown entry; otherwise the app's name, symbol, shortcode and logo
  // replace those of the entry.
  return told.flatMap((entry) => {
    const network = networkById.get(entry.networkId)
    if (!network) return []
    const { name, symbol, shortcode, logoURI } = network
    return { ...entry, name, symbol, shortcode, logoURI }
  })
}
