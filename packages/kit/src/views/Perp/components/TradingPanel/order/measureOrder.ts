import { BigNumber } from 'bignumber.js'
import { DEFAULT_SLIPPAGE } from '@shared/constants/perps'
import { toDecimal } from '@shared/numbers/toDecimal'
import { calculateLiquidationPrice } from '@shared/perps/positions'
import { calculateSlippagePrice } from '@shared/perps/prices'
import { findFillPrice, type OrderDraft } from './draftOrder'
import type { OrderMarket } from './OrderMarket'

/** What an order costs and risks at today's price. */
export function measureOrder(order: Pick<OrderDraft, 'side' | 'size' | 'limitPrice'>, market: OrderMarket) {
  const { side, limitPrice } = order
  const { midPrice, markPrice, leverage, position, cross, feeRates, szDecimals } = market
  const isBuy = side === 'long'
  const size = toDecimal(order.size)
  // A purchase may cost up to its limit. A sale below the market's price gets that one, and pays its fee on it.
  const price = isBuy && limitPrice !== undefined ? toDecimal(limitPrice) : findFillPrice(order, market)
  const value = size.times(price)

  // What only closes a position needs no margin.
  const held = position?.size ?? new BigNumber(0)
  const isOpposite = !held.isZero() && held.gt(0) !== isBuy
  const opened = isOpposite ? BigNumber.max(0, size.minus(held.abs())) : size
  return {
    value,
    price,
    /** A market order is filled at this price or a better one. */
    worstPrice:
      limitPrice ??
      calculateSlippagePrice({ markPrice: midPrice, isBuy, slippage: DEFAULT_SLIPPAGE, szDecimals }),
    margin: opened.times(price).div(leverage.value),
    /** At most: a limit order that waits in the book pays less. */
    fee: feeRates && value.times(feeRates.taker),
    feeRate: feeRates?.taker,
    liquidationPrice: calculateLiquidationPrice({
      totalValue: value,
      referencePrice: price,
      markPrice,
      positionSize: size,
      side,
      newOrderSide: side,
      leverage: toDecimal(leverage.value),
      maxLeverage: market.maxLeverage,
      mode: leverage.type,
      marginTiers: market.marginTiers,
      crossMarginUsed: cross.value,
      crossMaintenanceMarginUsed: cross.maintenance,
      existingPositionSize: position?.size,
      existingEntryPrice: position?.entryPrice,
      existingMargin: leverage.type === 'isolated' ? position?.margin : undefined,
    }),
  }
}
