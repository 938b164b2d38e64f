import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'

const { apt, bsc, btc, eth, localtest, sui } = getNetworkIdsMap()

/** Where positions are looked for, in this order. A local start has its own chain alone. */
export const earnMainnetNetworkIds: readonly string[] = import.meta.env.VITE_KELVRA_API_HOST
  ? [eth, btc, apt, bsc, sui]
  : [localtest]
