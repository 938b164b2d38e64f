/*
 * Reads the market's config from the local database and from the server side by side, and derives
 * its values from the server's answer or else the stored one. Each good answer is stored for a
 * later start.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  formatLiquidityValue,
  getDefaultNetworkId,
  getMinLiquidity,
  getNetworkList,
  getRecommendedTokens,
  getRefreshInterval,
} from './marketConfig'

const { marketSeen } = backgroundApiProxy.simpleDb

/** What the server says about the market as a whole, or said last. Without that there are defaults. */
export function useMarketBasicConfig() {
  const { result: seen } = usePromiseResult(() => marketSeen.getSeen(), [], { undefinedResultIfError: true })
  const { result, run } = usePromiseResult(
    async () => {
      try {
        const { data: config } = await backgroundApiProxy.serviceMarketV2.fetchMarketBasicConfig()
        // It is only shown again.
        marketSeen.keepSeen({ config }).catch(() => undefined)
        return { config }
      } catch {
        // Returned and not thrown, so that result is set after a failure too; this is how
        // hasFailed differs from isLoading.
        return { config: undefined }
      }
    },
    [],
    { revalidateOnReconnect: true },
  )
  // After a failed request config is undefined, so the stored one steps in and hasFailed stays
  // false.
  const basicConfig = result?.config ?? seen?.config
  const minLiquidity = getMinLiquidity(basicConfig)
  return {
    isLoading: !result && !basicConfig,
    hasFailed: result !== undefined && !basicConfig,
    reload: run,
    basicConfig,
    defaultNetworkId: getDefaultNetworkId(basicConfig),
    recommendedTokens: getRecommendedTokens(basicConfig),
    minLiquidity,
    refreshInterval: getRefreshInterval(basicConfig),
    formattedMinLiquidity: formatLiquidityValue(minLiquidity),
    networkList: getNetworkList(basicConfig),
  }
}
