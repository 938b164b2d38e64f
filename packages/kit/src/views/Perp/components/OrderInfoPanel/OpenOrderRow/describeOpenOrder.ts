/*
 * Turns an open order as the exchange reports it into text for the row: labels, prices of attached
 * stops, and formatted numbers. The functions hold no state and don't depend on each other, so a
 * caller can memoize each on its own. Raw text goes in and display text comes out; nothing here is
 * meant for further arithmetic.
 */
import type { ColorValue } from '@components/index'
import type { PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'
import { readFields } from '@shared/helpers/readFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { formatPrice } from '../formatPrice'

type FormatMessage = (message: { id: ETranslations }) => string

/**
 * The keys have to match the order's `orderType` letter for letter. A type that isn't listed is
 * shown in its raw form.
 */
const orderTypes = new Map<string, ETranslations>([
  ['Market', ETranslations.perp_position_market],
  ['Limit', ETranslations.perp_position_limit],
  ['Stop Market', ETranslations.perp_order_stop_market],
  ['Stop Limit', ETranslations.perp_order_stop_limit],
  ['Take Profit Market', ETranslations.perp_order_tp_market],
  ['Take Profit Limit', ETranslations.perp_order_tp_limit],
])

export function describeOrderLabels(order: PerpsOpenOrder, formatMessage: FormatMessage) {
  const { coin, side, orderType, reduceOnly } = order
  const isBuy = side === 'B'
  const opening = isBuy ? ETranslations.perp_long : ETranslations.perp_short
  // A buy that may only reduce can only shrink a short, and a sell only a long. So a reduce-only
  // buy reads as closing a short, though its colour stays the green of a buy.
  const closing = isBuy ? ETranslations.perp_order_close_short : ETranslations.perp_order_close_long
  const typeId = orderTypes.get(orderType)
  const typeColor: ColorValue = isBuy ? '$green11' : '$red11'
  return {
    assetSymbol: coin || '-',
    type: formatMessage({ id: reduceOnly ? closing : opening }),
    orderType: typeId ? formatMessage({ id: typeId }) : orderType,
    typeColor,
  }
}

/** Where the position that an order opens would be closed, as a position says it. Empty without any. */
export function describeOrderStops({ children }: Pick<PerpsOpenOrder, 'children'>): string {
  const stops = children.map(readFields)
  // Finds the first child whose type starts with the word: "Take Profit Limit" for Take, "Stop
  // Market" for Stop. A child without a type becomes the text "undefined" and matches neither. The
  // price is used only if it is a string, as the fields of a child come without a known type.
  const findPrice = (kind: 'Take' | 'Stop') => {
    const { triggerPx } = stops.find(({ orderType }) => `${orderType}`.startsWith(kind)) ?? {}
    return typeof triggerPx === 'string' ? formatPrice(triggerPx) : undefined
  }
  const [takeProfit, stopLoss] = [findPrice('Take'), findPrice('Stop')]
  // One price is enough, and the other side is dashed: a lone stop loss at 90 gives "--/90", apart
  // from how `formatPrice` writes the number.
  return takeProfit || stopLoss ? `${takeProfit ?? '--'}/${stopLoss ?? '--'}` : ''
}

/**
 * The value is the limit price times the original size, not what is left of it: at 100 with 0.5 of
 * 2 remaining, it is 200. `toFixed()` writes the product without an exponent before it is
 * formatted.
 */
export function describeOrderNumbers({
  limitPx,
  triggerPx,
  triggerCondition,
  sz,
  origSz,
}: Pick<PerpsOpenOrder, 'limitPx' | 'triggerPx' | 'triggerCondition' | 'sz' | 'origSz'>) {
  const priceFormatted = formatPrice(limitPx)
  return {
    triggerCondition,
    priceFormatted,
    executePriceLimitFormatted: priceFormatted,
    // By its own decimals: those of the limit would show another price than the one that triggers.
    executePriceFormatted: formatPrice(triggerPx),
    sizeFormatted: formatWholeAmount(sz),
    origSizeFormatted: formatWholeAmount(origSz),
    valueFormatted: numberFormat(toDecimal(limitPx).times(origSz).toFixed(), {
      formatter: 'value',
      formatterOptions: { currency: '$' },
    }),
  }
}
