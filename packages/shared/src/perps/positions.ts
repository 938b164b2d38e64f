import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'

export type PerpsSide = 'long' | 'short'

type Combination = {
  /** Below 0 on a short position. */
  existingPositionSize: BigNumber
  existingEntryPrice: BigNumber
  newOrderSize: BigNumber
  newOrderSide: PerpsSide
  newOrderPrice: BigNumber
}

const sideOf = (size: BigNumber): PerpsSide => (size.gt(0) ? 'long' : 'short')

/** What is left of a position once an order has been filled. */
export function combinePositionWithOrder(params: Combination) {
  const { existingPositionSize, existingEntryPrice, newOrderSize, newOrderSide, newOrderPrice } = params
  const total = existingPositionSize.plus(newOrderSide === 'long' ? newOrderSize : newOrderSize.negated())
  const finalSize = total.abs()
  if (total.isZero()) {
    return { finalSize, finalSide: 'long' as PerpsSide, finalEntryPrice: newOrderPrice, isEmpty: true }
  }
  const existing = existingPositionSize.abs()
  const isAddedTo = newOrderSide === sideOf(existingPositionSize)
  const averagePrice = () =>
    existing
      .times(existingEntryPrice)
      .plus(newOrderSize.times(newOrderPrice))
      .div(existing.plus(newOrderSize))
  const isKept = newOrderSize.lt(existing)
  return {
    finalSize,
    finalSide: sideOf(total),
    finalEntryPrice: isAddedTo ? averagePrice() : isKept ? existingEntryPrice : newOrderPrice,
    isEmpty: false,
  }
}

type ProfitParams = {
  entryPrice: BigNumber.Value
  exitPrice: BigNumber.Value
  amount: BigNumber.Value
  side: PerpsSide
  formatOptions?: { currency?: string; decimals?: number }
}

/** A loss begins with "-"; a gain has no sign. */
export function calculateProfitLoss({ side, formatOptions = {}, ...figures }: ProfitParams): string {
  const { currency = '', decimals = 2 } = formatOptions
  const [entry, exit, amount] = [figures.entryPrice, figures.exitPrice, figures.amount].map(toDecimal)
  const isKnown = [entry, exit, amount].every((number) => number.isFinite())
  if (!isKnown || entry.isZero() || amount.isZero()) return `${currency}${(0).toFixed(decimals)}`
  const profit = exit.minus(entry).times(side === 'long' ? amount : amount.negated())
  return `${profit.lt(0) ? '-' : ''}${currency}${profit.abs().toFixed(decimals, BigNumber.ROUND_HALF_UP)}`
}

export type MarginTier = { lowerBound: string; maxLeverage: number }

type LiquidationParams = {
  /** Of the order, at the reference price. */
  totalValue: BigNumber
  referencePrice: BigNumber
  markPrice?: BigNumber
  positionSize: BigNumber
  side: PerpsSide
  leverage: BigNumber
  maxLeverage: number
  mode: 'isolated' | 'cross'
  marginTiers?: readonly MarginTier[]
  /** All that the account is worth in cross mode. */
  crossMarginUsed?: BigNumber
  crossMaintenanceMarginUsed?: BigNumber
  existingPositionSize?: BigNumber
  existingEntryPrice?: BigNumber
  /** Of an isolated position: what lies in it now. */
  existingMargin?: BigNumber
  newOrderSide?: PerpsSide
}

const zero = new BigNumber(0)

/** Half of what the highest leverage for so large a position would take. */
function findMaintenanceRate(notional: BigNumber, { marginTiers = [], maxLeverage }: LiquidationParams) {
  const tier = marginTiers.findLast(({ lowerBound }) => notional.gte(lowerBound))
  return new BigNumber(1).div(tier?.maxLeverage ?? maxLeverage).div(2)
}

/** Missing where no price can use up the margin. */
function solveLiquidation(
  price: BigNumber,
  { margin, size, rate, side }: { margin: BigNumber; size: BigNumber; rate: BigNumber; side: PerpsSide },
): BigNumber | null {
  const sign = side === 'long' ? 1 : -1
  const result = price.minus(
    margin
      .times(sign)
      .div(size)
      .div(new BigNumber(1).minus(rate.times(sign))),
  )
  return result.isFinite() && result.gt(0) ? result : null
}

/** At which mark price the exchange would close the position that an order leads to. */
export function calculateLiquidationPrice(params: LiquidationParams): BigNumber | null {
  const { positionSize, referencePrice, markPrice, side, leverage, mode, totalValue } = params
  const { crossMarginUsed = zero, crossMaintenanceMarginUsed = zero, newOrderSide = side } = params
  if (positionSize.isZero()) return null
  const better = newOrderSide === 'long' ? BigNumber.min : BigNumber.max
  const price = markPrice ? better(referencePrice, markPrice) : referencePrice
  const notional = price.eq(referencePrice) ? totalValue : positionSize.times(price)

  const { existingPositionSize = zero, existingEntryPrice } = params
  if (existingPositionSize.isZero() || !existingEntryPrice || !params.newOrderSide) {
    const rate = findMaintenanceRate(notional, params)
    const own =
      mode === 'isolated' ? notional.div(leverage) : crossMarginUsed.minus(crossMaintenanceMarginUsed)
    return solveLiquidation(price, {
      margin: own.minus(notional.times(rate)),
      size: positionSize,
      rate,
      side,
    })
  }

  const existing = existingPositionSize.abs()
  const current = markPrice ?? price
  // What is held gains or loses on the way to a limit order's price.
  const change = existingPositionSize.times(price.minus(current))
  const existingMargin = params.existingMargin?.plus(change) ?? existing.times(price).div(leverage)
  const existingNotional = existing.times(price)
  if (
    mode === 'isolated' &&
    existingMargin.lte(existingNotional.times(findMaintenanceRate(existingNotional, params)))
  ) {
    // It is liquidated before the order is filled, which then begins anew.
    return calculateLiquidationPrice({ ...params, existingPositionSize: zero, side: newOrderSide })
  }
  const { finalSize, finalSide, isEmpty } = combinePositionWithOrder({
    existingPositionSize,
    existingEntryPrice,
    newOrderSize: positionSize,
    newOrderSide,
    newOrderPrice: price,
  })
  if (isEmpty) return null
  const finalNotional = finalSize.times(price)
  const rate = findMaintenanceRate(finalNotional, params)

  const findIsolatedMargin = () => {
    if (newOrderSide === sideOf(existingPositionSize)) return existingMargin.plus(notional.div(leverage))
    // What is closed takes its share of the margin along; what turns round begins anew.
    return positionSize.lt(existing)
      ? existingMargin.times(finalSize).div(existing)
      : finalNotional.div(leverage)
  }
  const findCrossMargin = () => {
    const ownNotional = existing.times(current)
    const ownMaintenance = ownNotional.times(findMaintenanceRate(ownNotional, params))
    return crossMarginUsed.plus(change).minus(crossMaintenanceMarginUsed).plus(ownMaintenance)
  }
  const margin = (mode === 'isolated' ? findIsolatedMargin() : findCrossMargin()).minus(
    finalNotional.times(rate),
  )
  return solveLiquidation(price, { margin, size: finalSize, rate, side: finalSide })
}
