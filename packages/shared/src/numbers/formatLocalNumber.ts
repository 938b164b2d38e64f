import { BigNumber } from 'bignumber.js'

/** One form for all languages: amount fields read only this one, and a comma must not change its meaning. */
const groupingSeparator = ','
export const decimalSymbol = '.'

type LocalNumberOptions = {
  digits?: number
  removeTrailingZeros?: boolean
  disableThousandSeparator?: boolean
}

/** Rounds half up to `digits` decimals and writes the number with its separators. */
export function formatLocalNumber(
  value: BigNumber.Value,
  { digits = 2, removeTrailingZeros = false, disableThousandSeparator = false }: LocalNumberOptions = {},
): { value: string; decimalSymbol: string; roundValue: string } {
  const rounded = new BigNumber(value)
  const roundValue = rounded.toFixed(digits, BigNumber.ROUND_HALF_UP)
  if (!rounded.isFinite()) return { value: roundValue, decimalSymbol, roundValue }

  const [whole = '', fraction = ''] = roundValue.split('.')
  const grouped = disableThousandSeparator ? whole : whole.replace(/\B(?=(\d{3})+$)/g, groupingSeparator)
  const shownFraction = removeTrailingZeros ? fraction.replace(/0+$/, '') : fraction
  return {
    value: shownFraction ? `${grouped}${decimalSymbol}${shownFraction}` : grouped,
    decimalSymbol,
    roundValue,
  }
}
