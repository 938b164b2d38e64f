import { presetNetworksMap } from '@shared/networks/presetNetworks'

const { btc, eth, sol, bsc, trx, polygon, arbitrum, optimism, base, avalanche } = presetNetworksMap

/** What the network selector pins until the user chooses. */
export const defaultPinnedNetworkIds = [
  btc,
  eth,
  sol,
  bsc,
  trx,
  polygon,
  arbitrum,
  optimism,
  base,
  avalanche,
].map(({ id }) => id)
