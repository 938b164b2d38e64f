import { swapBridgeDefaultTokenMap } from '@shared/constants/swapBridgeDefaultTokenMap'
import { swapDefaultSetTokens } from '@shared/constants/swapTokens'
import type { SwapToken } from '@shared/types/swapToken'
import { keyOfToken } from './buildTokenRows'

/** What most people swap on a network. */
export function findPopularTokens(networkId: string): SwapToken[] {
  const popular = (swapBridgeDefaultTokenMap[networkId] ?? []).filter(({ isPopular }) => isPopular)
  const defaults = Object.values(swapDefaultSetTokens[networkId] ?? {})
  const tokens = [...popular, ...defaults].filter((token) => token.networkId === networkId)
  // The first of each: it has a picture.
  return [...new Map(tokens.toReversed().map((token) => [keyOfToken(token), token])).values()].toReversed()
}
