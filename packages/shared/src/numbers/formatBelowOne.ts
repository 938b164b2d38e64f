import { BigNumber } from 'bignumber.js'
import type { FormatterOptions } from './FormattedNumber'
import { formatLocalNumber } from './formatLocalNumber'

function countLeadingZeros(number: BigNumber): number {
  return Math.max(0, -(number.e ?? 0) - 1)
}

/** Four significant digits after the leading zeros. */
export function formatBelowOne(number: BigNumber, { disableThousandSeparator }: FormatterOptions) {
  const digits = 4 + countLeadingZeros(number)
  const { value, ...facts } = formatLocalNumber(number, {
    digits,
    removeTrailingZeros: true,
    disableThousandSeparator,
  })
  // Rounding up can take a zero away, and the display cuts off as many as are counted here.
  return { formattedValue: value, leadingZeros: countLeadingZeros(new BigNumber(facts.roundValue)), ...facts }
}
