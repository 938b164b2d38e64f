import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'

const { btc, eth, sol } = getNetworkIdsMap()

/** Whose addresses sign texts, and stand for those of all networks of their chains. */
export const signNetworkIds: readonly string[] = [btc, eth, sol]
