/*
 * Picks the colour of a price change, and whether it gets a sign, from its value rounded to two
 * decimals.
 */
import type { BigNumber } from 'bignumber.js'
import { toDecimalOr } from './toDecimalOr'

type PriceChangeStyle = {
  changeColor: '$textSuccess' | '$textCritical' | '$textSubdued'
  showPlusMinusSigns: boolean
}

export function getTokenPriceChangeStyle({
  priceChange,
}: {
  priceChange?: BigNumber.Value | null
}): PriceChangeStyle {
  // What is shown as 0.00 has no direction.
  const change = toDecimalOr(0, priceChange).dp(2)
  // 0.004 and -0.004 both end here, as a negative zero is zero too.
  if (change.isZero()) return { changeColor: '$textSubdued', showPlusMinusSigns: false }
  return { changeColor: change.gt(0) ? '$textSuccess' : '$textCritical', showPlusMinusSigns: true }
}
