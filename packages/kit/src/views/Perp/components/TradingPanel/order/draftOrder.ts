import { BigNumber } from 'bignumber.js'
import type { TradingForm } from '@kit/states/jotai/contexts/perps'
import { MIN_ORDER_VALUE } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { PerpsSide } from '@shared/perps/positions'
import { EPerpsSizeInputMode, resolveTradingSizeBN } from '@shared/perps/sizes'
import { findTriggerProblem, readTriggerPrice, type TriggerKind } from '../inputs/triggers'
import { convertSize } from './convertSize'
import type { OrderMarket } from './OrderMarket'

/** An order as it was pressed. Nothing in it changes until it is sent. */
export type OrderDraft = {
  accountAddress: string
  coin: string
  assetId: number
  side: PerpsSide
  type: 'market' | 'limit'
  /** In units of the coin. */
  size: string
  /** Of limit orders. */
  limitPrice?: string
  /** Empty where there is none. */
  tpTriggerPx: string
  slTriggerPx: string
}

/** At which price the form's order would trade. */
export const findOrderPrice = (
  { type, price }: Pick<TradingForm, 'type' | 'price'>,
  { midPrice }: Pick<OrderMarket, 'midPrice'>,
): BigNumber => (type === 'limit' ? toDecimal(price) : midPrice)

/** At which it would fill: a limit that is worse than the market's price gets that one. Triggers are held against it. */
export function findFillPrice(
  { side, limitPrice }: Pick<OrderDraft, 'side' | 'limitPrice'>,
  { midPrice }: Pick<OrderMarket, 'midPrice'>,
): BigNumber {
  if (limitPrice === undefined) return midPrice
  return (side === 'long' ? BigNumber.min : BigNumber.max)(limitPrice, midPrice)
}

/** The margin pays for the fee, too. */
function findAvailable({ available, leverage, feeRates }: OrderMarket): string[] {
  const feeOfMargin = toDecimal(feeRates?.taker ?? 0).times(leverage.value)
  return available.map((money) => toDecimal(money).div(feeOfMargin.plus(1)).toFixed())
}

const getAvailable = ({ available }: OrderMarket, side: PerpsSide) => available[side === 'long' ? 0 : 1]

function findOrderSize(form: TradingForm, side: PerpsSide, market: OrderMarket): BigNumber {
  const { szDecimals, leverage } = market
  const price = findOrderPrice(form, market)
  if (form.sizeInputMode !== EPerpsSizeInputMode.SLIDER) {
    const typed = { amount: form.size, price, leverage: leverage.value }
    const size = convertSize({ ...typed, from: form.sizeInputUnit, to: 'token' })
    return size?.decimalPlaces(szDecimals, BigNumber.ROUND_DOWN) ?? new BigNumber(0)
  }
  return resolveTradingSizeBN({
    sizeInputMode: form.sizeInputMode,
    manualSize: '',
    sizePercent: form.sizePercent,
    side,
    price: price.toFixed(),
    availableToTrade: findAvailable(market),
    leverageValue: leverage.value,
    szDecimals,
  })
}

/** What is missing, or else the order. Problems of the triggers come last: they are told only to who presses. */
export function draftOrder(
  form: TradingForm,
  side: PerpsSide,
  market: OrderMarket,
): { missing: ETranslations } | { order: OrderDraft; triggerProblem?: ETranslations } {
  const { accountAddress, coin, assetId, szDecimals, leverage } = market
  const price = findOrderPrice(form, market)
  if (!price.gt(0)) {
    const isLimit = form.type === 'limit'
    return { missing: isLimit ? ETranslations.perp_trade_price_place_holder : ETranslations.perp_no_price }
  }
  const size = findOrderSize(form, side, market)
  const value = size.times(price)
  if (!size.gt(0)) return { missing: ETranslations.perp_enter_size }
  if (value.lt(MIN_ORDER_VALUE)) return { missing: ETranslations.perp_size_too_small }
  if (value.div(leverage.value).gt(getAvailable(market, side))) {
    return { missing: ETranslations.perp_not_enough_margin }
  }

  const limit = form.type === 'limit' ? { limitPrice: price.toFixed() } : {}
  const fillPrice = findFillPrice({ side, ...limit }, market).toFixed()
  const readTrigger = (kind: TriggerKind) => {
    if (!form.hasTpsl) return ''
    const [type, typed] = kind === 'tp' ? [form.tpType, form.tpValue] : [form.slType, form.slValue]
    return readTriggerPrice({ kind, side, type, value: typed, price: fillPrice, szDecimals })
  }
  const order: OrderDraft = {
    accountAddress,
    coin,
    assetId,
    side,
    type: form.type,
    size: size.toFixed(),
    ...limit,
    tpTriggerPx: readTrigger('tp'),
    slTriggerPx: readTrigger('sl'),
  }
  return { order, triggerProblem: findOrderTriggerProblem(order, market) }
}

/** A wrong take-profit is told before a wrong stop-loss. */
export function findOrderTriggerProblem(order: OrderDraft, market: OrderMarket): ETranslations | undefined {
  const price = findFillPrice(order, market).toFixed()
  const find = (kind: TriggerKind, triggerPx: string) =>
    findTriggerProblem({ kind, side: order.side, triggerPx, price })
  return find('tp', order.tpTriggerPx) ?? find('sl', order.slTriggerPx)
}
