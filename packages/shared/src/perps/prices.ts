import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'

/** Less the decimals of the asset's sizes. */
export const MAX_DECIMALS_PERP = 6
/** Whole numbers may have more. */
export const MAX_SIGNIFICANT_FIGURES = 5
export const MAX_PRICE_INTEGER_DIGITS = 12

const countIntegerDigits = (number: BigNumber): number => {
  const whole = number.abs().integerValue(BigNumber.ROUND_DOWN)
  return whole.isZero() ? 0 : whole.toFixed().length
}

/** How many decimals the exchange takes in a price of this size. */
export function getValidPriceDecimals(price: BigNumber.Value): number {
  const number = toDecimal(price)
  if (!number.isFinite() || number.lte(0)) return 2
  const decimals = Math.min(number.decimalPlaces() ?? 0, MAX_DECIMALS_PERP)
  if (number.precision() <= MAX_SIGNIFICANT_FIGURES) return decimals
  return Math.max(0, Math.min(decimals, MAX_SIGNIFICANT_FIGURES - countIntegerDigits(number)))
}

/** Of a chart's axis. */
export function getPriceScaleDecimals(price: BigNumber.Value): number {
  const number = toDecimal(price)
  if (!number.isFinite() || number.lte(0)) return 2
  return Math.max(0, Math.min(MAX_DECIMALS_PERP, MAX_SIGNIFICANT_FIGURES - countIntegerDigits(number)))
}

/** Tiny prices keep their own. */
export function getDisplayPriceScaleDecimals(price: BigNumber.Value): number {
  const number = toDecimal(price)
  const decimals = getPriceScaleDecimals(number)
  if (!number.gt(0) || number.gte(1)) return decimals
  return Math.max(decimals, Math.min(number.decimalPlaces() ?? 0, MAX_DECIMALS_PERP))
}

/** How many steps of a chart's axis are in 1. */
export const calculateDisplayPriceScale = (price: BigNumber.Value): number =>
  10 ** getDisplayPriceScaleDecimals(price)

type Rounding = typeof BigNumber.ROUND_DOWN | typeof BigNumber.ROUND_UP

/** By the exchange's rules: five figures, and six decimals less those of the asset's sizes. Whole numbers stay. */
function cutPrice(price: BigNumber, szDecimals: number | undefined, rounding: Rounding): BigNumber {
  if (price.isInteger()) return price
  const figures = MAX_SIGNIFICANT_FIGURES - countIntegerDigits(price)
  const leadingZeros = price.abs().lt(1) ? -(price.e ?? 0) - 1 : 0
  const byFigures = price.abs().lt(1) ? leadingZeros + MAX_SIGNIFICANT_FIGURES : Math.max(0, figures)
  const byAsset = MAX_DECIMALS_PERP - Math.max(0, szDecimals ?? 0)
  return price.decimalPlaces(Math.max(0, Math.min(byFigures, byAsset)), rounding)
}

/** A price as the exchange takes it. It is cut, never rounded up. */
export function formatPriceToSignificantDigits(price: BigNumber.Value, szDecimals?: number): string {
  const number = toDecimal(price)
  return number.isFinite() ? cutPrice(number, szDecimals, BigNumber.ROUND_DOWN).toFixed() : '0'
}

type SlippageParams = {
  markPrice: BigNumber.Value
  isBuy: boolean
  /** 0.01 is one percent. */
  slippage: number
  szDecimals: number
}

/** The worst price that is still taken: never further from the mark price than was agreed to. */
export function calculateSlippagePrice({ markPrice, isBuy, slippage, szDecimals }: SlippageParams): string {
  const worst = toDecimal(markPrice).times(isBuy ? 1 + slippage : 1 - slippage)
  return cutPrice(worst, szDecimals, isBuy ? BigNumber.ROUND_DOWN : BigNumber.ROUND_UP).toFixed()
}

/** Exactly so many decimals; with `trim`, no zeros at the end. */
export function formatWithPrecision(value: BigNumber.Value, decimals: number, trim = false): string {
  const number = toDecimal(value)
  if (!number.isFinite()) return '0'
  const rounded = number.decimalPlaces(decimals, BigNumber.ROUND_HALF_UP)
  return trim ? rounded.toFixed() : rounded.toFixed(decimals)
}
