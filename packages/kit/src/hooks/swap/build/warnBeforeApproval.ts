import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SwapBuildShouldFallBackNetworkIds } from '@shared/constants/swap'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapOrder } from './SwapOrder'

/**
 * What speaks against a swap: a thief who may take the tokens needs none any more. Nothing where it can't be built, and the
 * user has been told why.
 */
export async function warnBeforeApproval(
  order: SwapOrder,
  build: (order: SwapOrder) => Promise<SwapBuildResult | undefined>,
): Promise<string[] | undefined> {
  const { quote, networkId } = order
  // A signed order has no transaction.
  if (quote.swapShouldSignedData || SwapBuildShouldFallBackNetworkIds.includes(networkId)) return []
  const buildResult = await build(order)
  if (!buildResult) return undefined
  return (await backgroundApiProxy.serviceSwap.checkBuiltSwap({ ...order, buildResult })).warnings
}
