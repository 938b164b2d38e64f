import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import {
  swapLimitPriceMarketPriceAtom,
  swapMarketPriceTimerAtom,
  swapSelectFromTokenAtom,
  swapSelectToTokenAtom,
} from './atoms'

const refreshIntervalMs = 10_000

export function cleanLimitOrderMarketPriceInterval(get: Getter, set: Setter): void {
  clearTimeout(get(swapMarketPriceTimerAtom()))
  set(swapMarketPriceTimerAtom(), undefined)
}

/** Keeps the market prices of the chosen pair up to date until they are no longer needed. */
export async function limitOrderMarketPriceIntervalAction(get: Getter, set: Setter): Promise<void> {
  cleanLimitOrderMarketPriceInterval(get, set)
  const fromToken = get(swapSelectFromTokenAtom())
  const toToken = get(swapSelectToTokenAtom())
  if (!fromToken || !toToken) return
  const next = setTimeout(() => void limitOrderMarketPriceIntervalAction(get, set), refreshIntervalMs)
  set(swapMarketPriceTimerAtom(), next)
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
