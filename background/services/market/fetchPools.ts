/*
 * Asks for the pools of a coin on all given platforms at once, and returns the platforms that have
 * some, in the order in which they came.
 */
import { generateLocalIndexedIdFunc } from '@shared/helpers/generateLocalIndexedIdFunc'
import type { MarketDetailPlatform, MarketPool } from '@shared/types/marketCoin'
import type { BackgroundApi } from '../../api/BackgroundApi'

type PoolsOfPlatform = MarketDetailPlatform & { data: MarketPool[]; localId: string }

/** The pools of a coin on each network. One that can't be asked costs the others nothing. */
export async function fetchPools(
  backgroundApi: BackgroundApi,
  platforms: Record<string, MarketDetailPlatform>,
): Promise<PoolsOfPlatform[]> {
  const groups = await Promise.all(
    Object.values(platforms).map(async (platform) => {
      const { contract_address: query, coingeckoNetworkId: network } = platform
      // A call needs both address and network. A platform that lacks one, such as a native coin
      // with an empty address, isn't asked for and falls out below.
      if (!query || !network) return { ...platform, data: [] }
      const data = await backgroundApi.callServer('fetchMarketPools', { query, network }).catch(() => [])
      return { ...platform, data }
    }),
  )
  // The ids are made after the filter, so they number just the platforms that are left.
  const createId = generateLocalIndexedIdFunc()
  return groups
    .filter(({ data }) => data.length > 0)
    .map((group, index) => ({ ...group, localId: createId(index) }))
}
