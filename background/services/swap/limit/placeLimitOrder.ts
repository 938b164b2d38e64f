import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SwapOrderOwner } from '@background/dbs/simple/entities/SimpleDbEntitySwapConfigs'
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
  const { orderId } = await callServer('placeLimitOrder', { ...placement, signingScheme: 'eip712' })
  if (swapInfo) {
    await serviceSwap.addSwapHistoryItem(await buildSwapHistoryItem({ backgroundApi, swapInfo, orderId }))
  } else {
    void serviceSwap.swapLimitOrdersFetchLoop(indexedAccountId, otherWalletTypeAccountId, true)
  }
  return { orderId }
}
