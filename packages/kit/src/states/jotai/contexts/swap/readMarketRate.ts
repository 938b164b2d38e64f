/*
 * Divides the prices of two tokens into a rate for either direction. The price strings are handed
 * on unrounded beside the rates, because readLimitPrice divides them again for itself.
 */
import BigNumber from 'bignumber.js'
import { LIMIT_PRICE_DEFAULT_DECIMALS } from '@shared/constants/swap'
import { checkWrappedTokenPair, equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapToken } from '@shared/types/swapToken'

type PriceInfo = { price: string; tokenInfo: SwapToken }

/** How much of one token the other is worth now. Nothing where a price is missing or is another token's. */
export function readMarketRate({
  fromToken,
  toToken,
  fromTokenPriceInfo,
  toTokenPriceInfo,
}: {
  fromToken?: SwapToken
  toToken?: SwapToken
  fromTokenPriceInfo?: PriceInfo
  toTokenPriceInfo?: PriceInfo
}) {
  if (!fromToken || !toToken || !fromTokenPriceInfo || !toTokenPriceInfo) return undefined
  const isOfPair =
    equalTokenNoCaseSensitive({ token1: fromToken, token2: fromTokenPriceInfo.tokenInfo }) &&
    equalTokenNoCaseSensitive({ token1: toToken, token2: toTokenPriceInfo.tokenInfo })
  if (!isOfPair || checkWrappedTokenPair({ fromToken, toToken })) return undefined
  const fromPrice = new BigNumber(fromTokenPriceInfo.price)
  const toPrice = new BigNumber(toTokenPriceInfo.price)
  // The negated gt also catches NaN from a price that can't be read; a zero would make one of the
  // divisions infinite.
  if (!fromPrice.gt(0) || !toPrice.gt(0)) return undefined

  // Digits beyond the decimals of the token that the result counts are rounded half up: at prices
  // 3000 and 1, a reverse rate with 18 decimals is 0.000333333333333333.
  const divide = (
    price: BigNumber,
    by: BigNumber,
    { decimals = LIMIT_PRICE_DEFAULT_DECIMALS }: Partial<SwapToken>,
  ) => price.div(by).decimalPlaces(decimals, BigNumber.ROUND_HALF_UP).toFixed()
  return {
    fromToken,
    toToken,
    rate: divide(fromPrice, toPrice, toToken),
    reverseRate: divide(toPrice, fromPrice, fromToken),
    fromTokenMarketPrice: fromTokenPriceInfo.price,
    toTokenMarketPrice: toTokenPriceInfo.price,
  }
}
