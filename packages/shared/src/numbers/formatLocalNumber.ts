import { BigNumber } from 'bignumber.js'
import { getFigureSigns } from './figureLocale'

/** The first has what the others leave over. */
const groups = /^-?\d{1,3}(?=(?:\d{3})*$)|\d{3}/g

export type LocalNumberOptions = {
  digits?: number
  removeTrailingZeros?: boolean
  /** So many decimals stay then, also zeros: half a dollar is 0.50. */
  leastDigits?: number
  disableThousandSeparator?: boolean
  /** Half up, unless told otherwise. */
  roundingMode?: BigNumber.RoundingMode
}

/** Rounds to `digits` decimals and writes the number with its separators. */
export function formatLocalNumber(
  value: BigNumber.Value,
  {
    digits = 2,
    removeTrailingZeros = false,
    leastDigits = 0,
    disableThousandSeparator = false,
    roundingMode = BigNumber.ROUND_HALF_UP,
  }: LocalNumberOptions = {},
): { value: string; decimalSymbol: string; roundValue: string } {
  const { group, decimal: decimalSymbol } = getFigureSigns()
  const rounded = new BigNumber(value)
  const roundValue = rounded.toFixed(digits, roundingMode)
  if (!rounded.isFinite()) return { value: roundValue, decimalSymbol, roundValue }

  const [whole = '', fraction = ''] = roundValue.split('.')
  const grouped = disableThousandSeparator ? whole : (whole.match(groups) ?? []).join(group)
  const shownFraction = removeTrailingZeros ? fraction.replace(/0+$/, '').padEnd(leastDigits, '0') : fraction
  return {
    value: shownFraction ? `${grouped}${decimalSymbol}${shownFraction}` : grouped,
    decimalSymbol,
    roundValue,
  }
}
