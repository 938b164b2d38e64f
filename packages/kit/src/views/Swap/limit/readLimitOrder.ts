/*
 * Turns an order's raw amounts into token units and derives its progress, limit price, surplus and
 * the price at which it is likely to fill. The kind decides which side is fixed: a sell order is
 * measured by what it sold, a buy order by what it bought. Results are strings, so no digits are
 * lost to floating point.
 */
import { limitOrderEstimationFeePercent } from '@shared/constants/swap'
import { ESwapQuoteKind } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { SwapToken } from '@shared/types/swapToken'

/**
 * A missing or empty amount counts as 0. With 6 decimals, '6000000000' becomes 6000.
 */
const toUnits = (amount: string | undefined, { decimals = 0 }: Partial<SwapToken>) =>
  toDecimal(amount || '0').shiftedBy(-decimals)

/** What an order comes to, in token units, and how far it is. */
export function readLimitOrder(order: SwapLimitOrder) {
  const { kind, fromTokenInfo: fromToken, toTokenInfo: toToken } = order
  const from = toUnits(order.fromAmount, fromToken)
  const to = toUnits(order.toAmount, toToken)
  const sold = toUnits(order.executedSellAmount, fromToken)
  const bought = toUnits(order.executedBuyAmount, toToken)
  const isSell = kind === ESwapQuoteKind.SELL
  const isBuy = kind === ESwapQuoteKind.BUY

  const [done, whole] = isSell ? [sold, from] : [bought, to]
  // The check for a zero whole avoids a division by zero.
  const filled = (isSell || isBuy) && whole.gt(0) ? done.div(whole).times(100) : toDecimal(0)

  const limitPrice = from.gt(0) ? to.div(from) : toDecimal(0)

  /** What came beyond the price that was asked for. */
  const findSurplus = () => {
    if (!sold.gt(0)) return undefined
    // Compares the executed part with its share of the order. Selling 1 of 2 for 6,000 had to
    // bring 3,000; if it brought 3,100, the surplus is 100 in the received token.
    const amount = isSell ? bought.minus(to.times(sold).div(from)) : from.times(bought).div(to).minus(sold)
    return amount.gt(0) ? { amount: amount.toFixed(), token: isSell ? toToken : fromToken } : undefined
  }

  /** The market's price must cover the fee, too. */
  const findFillPrice = () => {
    const { fullFeeAmount } = order.totalFee ?? {}
    if (!fullFeeAmount || !limitPrice.gt(0) || !(isSell || isBuy)) return undefined
    const fee = toDecimal(fullFeeAmount).times(limitOrderEstimationFeePercent)
    // A sell order's fee is counted in the received token, a buy order's in the paid one.
    const price = isSell ? to.plus(fee).div(from) : to.div(from.minus(fee))
    // A fee that uses up the whole paid amount would divide by zero.
    if (!price.isFinite()) return undefined
    return {
      price: price.toFixed(),
      deviation: price.minus(limitPrice).div(limitPrice).times(100).toFixed(2),
    }
  }

  return {
    from: from.toFixed(),
    to: to.toFixed(),
    sold: sold.toFixed(),
    bought: bought.toFixed(),
    /** Percent. */
    filled: filled.toFixed(2),
    limitPrice: limitPrice.toFixed(),
    surplus: findSurplus(),
    fillPrice: findFillPrice(),
  }
}
