import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SwapOrderOwner } from '@background/dbs/simple/entities/SimpleDbEntitySwapConfigs'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { retry } from '@shared/helpers/retry'
import type { SwapOrderPlacement } from '@shared/types/swapRequests'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import { buildSwapHistoryItem } from '../history/buildSwapHistoryItem'

/**
 * Hands over an order that its owner has signed, and follows it from then on. Sent once more with the same signature, it
 * is still one order.
 */
export async function placeLimitOrder({
  backgroundApi,
  indexedAccountId,
  otherWalletTypeAccountId,
  swapInfo,
  ...placement
}: Omit<SwapOrderPlacement, 'signingScheme'> &
  SwapOrderOwner & {
    backgroundApi: BackgroundApi
    /** Of an order at today's price: it stands among the swaps. */
    swapInfo?: SwapTxInfo
  }): Promise<{ orderId: string }> {
  const { callServer, serviceSwap } = backgroundApi
  try {
    const { orderId } = await retry({
      run: () => callServer('placeLimitOrder', { ...placement, signingScheme: 'eip712' }),
      retries: 2,
      firstWaitMs: 500,
      shouldRetry: checkMayStand,
    })
    if (swapInfo) {
      await serviceSwap.addSwapHistoryItem(await buildSwapHistoryItem({ backgroundApi, swapInfo, orderId }))
    }
    return { orderId }
  } finally {
    // Also after a failure: an order that stands unseen is filled, and the user places another one.
    if (!swapInfo) void serviceSwap.swapLimitOrdersFetchLoop(indexedAccountId, otherWalletTypeAccountId, true)
  }
}

/** Only the answer may have got lost. */
const checkMayStand = (error: unknown): boolean => {
  const codes: unknown[] = ['ERR_NETWORK', 'ECONNABORTED', 'ERR_BAD_RESPONSE']
  return codes.includes(readErrorFields(error).code)
}
