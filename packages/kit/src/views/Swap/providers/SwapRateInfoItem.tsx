import type { SwapToken } from '@shared/types/swapToken'

/** What one token is worth in the other. A press turns it round. */
export function SwapRateInfoItem(_props: { rate?: string; fromToken?: SwapToken; toToken?: SwapToken }) {
  return null
}
