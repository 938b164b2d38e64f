/*
 * Works out how large an order a trading form asks for. A typed size is taken as it stands, with
 * no cap from the margin, while a slider position becomes a share of the largest affordable size,
 * so only that path uses price, margin and leverage. A size that isn't positive and finite ends as
 * zero.
 */
import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { PerpsSide } from './positions'

export enum EPerpsSizeInputMode {
  MANUAL = 'manual',
  SLIDER = 'slider',
}

type MaxSizeParams = {
  side: PerpsSide
  /** Empty for market orders. */
  price: string
  markPrice?: string
  /** For buying, and for selling. */
  availableToTrade?: readonly [string, string] | readonly string[]
  leverageValue?: number
  fallbackLeverage?: number
  szDecimals?: number
}

const isPositive = (number: BigNumber) => number.isFinite() && number.gt(0)
const zero = new BigNumber(0)

/** What the free margin allows. */
export function computeMaxTradeSize(params: MaxSizeParams): BigNumber {
  const {
    side,
    price,
    markPrice,
    availableToTrade = [],
    leverageValue,
    fallbackLeverage,
    szDecimals = 2,
  } = params
  const typed = toDecimal(price)
  // A typed price that isn't above 0 gives way to the mark price, so market orders get a size too.
  const effective = isPositive(typed) ? typed : toDecimal(markPrice)
  const available = toDecimal(availableToTrade[side === 'long' ? 0 : 1])
  if (!isPositive(effective) || !isPositive(available)) return zero
  const chosen = toDecimal(leverageValue ?? fallbackLeverage ?? 1)
  const leverage = isPositive(chosen) ? chosen : 1
  // With 100 available, leverage 5 and a price of 30, 500 / 30 is cut to 16.66; 16.67 would need
  // 500.1.
  return available.times(leverage).div(effective).decimalPlaces(szDecimals, BigNumber.ROUND_DOWN)
}

type TradingSizeParams = MaxSizeParams & {
  sizeInputMode: EPerpsSizeInputMode
  manualSize: string
  /** From 0 to 100. */
  sizePercent: number
}

/** What the form means: the typed size, or the slider's share of the largest. */
export function resolveTradingSizeBN({
  sizeInputMode,
  manualSize,
  sizePercent,
  ...params
}: TradingSizeParams) {
  if (sizeInputMode !== EPerpsSizeInputMode.SLIDER) {
    const size = toDecimal(manualSize.replaceAll('。', '.').trim())
    return isPositive(size) ? size : zero
  }
  // The finite check comes first, as `Math.min` and `Math.max` would pass NaN on.
  const percent = Number.isFinite(sizePercent) ? Math.min(100, Math.max(0, sizePercent)) : 0
  return computeMaxTradeSize(params)
    .times(percent)
    .div(100)
    .decimalPlaces(params.szDecimals ?? 2, BigNumber.ROUND_DOWN)
}

/** The same as the exchange takes it. */
export const resolveTradingSize = (params: TradingSizeParams): string =>
  resolveTradingSizeBN(params).toFixed()
