import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapToken } from '@shared/types/swapToken'
import type { readMarketRate } from './readMarketRate'

export type LimitPriceInput = {
  /** Prices are shown as what one received token costs. */
  isReversed: boolean
  /** As it was typed. It counts for its own pair alone. */
  text?: string
  pair?: string
}

export const getLimitPair = (fromToken?: SwapToken, toToken?: SwapToken): string =>
  [fromToken, toToken].map((token) => `${token?.networkId} ${token?.contractAddress}`.toLowerCase()).join(' ')

/** A field has room for so many digits, and what it shows is what counts. */
export const shortenPrice = (price: ReturnType<typeof toDecimal>): string =>
  toDecimal(price.toPrecision(6)).toFixed()

/** Amounts are counted with the rate: cut off sooner or rounded up, it would leave crooked ones. */
const Exact = BigNumber.clone({ DECIMAL_PLACES: 60, ROUNDING_MODE: BigNumber.ROUND_DOWN })

/** A price that can't be read, or is 0, gives no `rate`. */
export function readLimitPrice({
  input,
  market,
  fromToken,
  toToken,
}: {
  input: LimitPriceInput
  market: ReturnType<typeof readMarketRate>
  fromToken?: SwapToken
  toToken?: SwapToken
}) {
  const { isReversed } = input
  const worth = market && toDecimal(market.fromTokenMarketPrice).div(market.toTokenMarketPrice)
  const marketPrice = worth && shortenPrice(isReversed ? toDecimal(1).div(worth) : worth)
  const isInput = input.text !== undefined && input.pair === getLimitPair(fromToken, toToken)
  const shown = isInput ? input.text : marketPrice
  const price = toDecimal(shown)
  const rate = isReversed ? new Exact(1).div(price) : price
  const isKnown = price.gt(0) && rate.gt(0)
  return {
    /** What the field shows. */
    text: shown ?? '',
    isReversed,
    /** The user typed it, so the market no longer moves it. */
    isInput,
    /** Units of the received token for one of the paid. */
    rate: isKnown ? rate.toFixed() : undefined,
    /** In the same direction as `text`. */
    marketPrice,
    /** How many percent the order brings more than the market does now. */
    gain: isKnown && worth ? rate.div(worth).minus(1).times(100).toNumber() : undefined,
  }
}
