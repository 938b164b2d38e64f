import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { mevSwapNetworks, swapSlippageAutoValue } from '@shared/constants/swap'
import type { SpeedSwapConfig } from '@shared/types/swapRequests'

const unknown: SpeedSwapConfig = {
  provider: '',
  speedConfig: {
    spenderAddress: '',
    slippage: swapSlippageAutoValue,
    defaultTokens: [],
    swapMevNetConfig: mevSwapNetworks,
  },
  supportSpeedSwap: false,
}

/** Who trades on a network, and what can be paid with there. */
export function useSpeedSwapInit(networkId: string) {
  const { result, isLoading = true } = usePromiseResult(
    () => backgroundApiProxy.serviceSwap.fetchSpeedSwapConfig({ networkId }),
    [networkId],
    // A request that failed looks like a network without trade.
    { initResult: unknown, watchLoading: true, revalidateOnFocus: true, revalidateOnReconnect: true },
  )
  const { speedConfig, supportSpeedSwap, provider } = result
  const { defaultTokens, swapMevNetConfig } = speedConfig
  return { defaultTokens, swapMevNetConfig, speedConfig, supportSpeedSwap, provider, isLoading }
}
