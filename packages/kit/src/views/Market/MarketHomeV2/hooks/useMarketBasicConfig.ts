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

/** What the server says about the market as a whole. Without an answer there are defaults. */
export function useMarketBasicConfig() {
  const { result, run } = usePromiseResult(
    async () => {
      try {
        return { config: (await backgroundApiProxy.serviceMarketV2.fetchMarketBasicConfig()).data }
      } catch {
        return { config: undefined }
      }
    },
    [],
    { revalidateOnReconnect: true },
  )
  const basicConfig = result?.config
  const minLiquidity = getMinLiquidity(basicConfig)
  return {
    isLoading: !result,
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
