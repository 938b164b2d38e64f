import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { runAfter } from '@shared/helpers/timingHelpers'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import {
  swapLimitPriceMarketPriceAtom,
  swapMarketPriceTimerAtom,
  swapSelectFromTokenAtom,
  swapSelectToTokenAtom,
} from './atoms'

const refreshIntervalMs = 10_000

export function cleanLimitOrderMarketPriceInterval(get: Getter, set: Setter): void {
  get(swapMarketPriceTimerAtom())?.()
  set(swapMarketPriceTimerAtom(), undefined)
}

/** Keeps the market prices of the chosen pair up to date until they are no longer needed. */
export async function limitOrderMarketPriceIntervalAction(get: Getter, set: Setter): Promise<void> {
  cleanLimitOrderMarketPriceInterval(get, set)
  const fromToken = get(swapSelectFromTokenAtom())
  const toToken = get(swapSelectToTokenAtom())
  if (!fromToken || !toToken) return
  const endTimer = runAfter(refreshIntervalMs, () => void limitOrderMarketPriceIntervalAction(get, set))
  set(swapMarketPriceTimerAtom(), () => endTimer)
  const { fromTokenPrice, toTokenPrice } = await backgroundApiProxy.serviceSwap.fetchLimitMarketPrice({
    fromToken,
    toToken,
  })
  const isStillChosen =
    equalTokenNoCaseSensitive({ token1: fromToken, token2: get(swapSelectFromTokenAtom()) }) &&
    equalTokenNoCaseSensitive({ token1: toToken, token2: get(swapSelectToTokenAtom()) })
  // Without an answer, the last prices stay.
  if (!isStillChosen || !fromTokenPrice || !toTokenPrice) return
  set(swapLimitPriceMarketPriceAtom(), {
    fromTokenPriceInfo: { price: fromTokenPrice, tokenInfo: fromToken },
    toTokenPriceInfo: { price: toTokenPrice, tokenInfo: toToken },
  })
}
