import type { BackgroundApi } from '@background/api/BackgroundApi'
import { mevSwapNetworks, swapSlippageAutoValue } from '@shared/constants/swap'
import type { SpeedSwapConfig } from '@shared/types/swapRequests'

/** Whether a network offers swaps by one press, and how. It doesn't while nobody says so. */
export async function fetchSpeedSwapConfig({
  backgroundApi,
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkId: string
}): Promise<SpeedSwapConfig> {
  try {
    return await backgroundApi.callServer('fetchSpeedSwapConfig', { networkId })
  } catch {
    return {
      provider: '',
      speedConfig: {
        slippage: swapSlippageAutoValue,
        spenderAddress: '',
        defaultTokens: [],
        swapMevNetConfig: mevSwapNetworks,
      },
      supportSpeedSwap: false,
    }
  }
}
