import { BigNumber } from 'bignumber.js'
import { formatLocalNumber, type LocalNumberOptions } from './formatLocalNumber'

function countLeadingZeros(number: BigNumber): number {
  return Math.max(0, -(number.e ?? 0) - 1)
}

/** Four significant digits after the leading zeros. */
export function formatBelowOne(
  number: BigNumber,
  { disableThousandSeparator, roundingMode, leastDigits }: LocalNumberOptions,
) {
  const digits = 4 + countLeadingZeros(number)
  const { value, ...facts } = formatLocalNumber(number, {
    digits,
    removeTrailingZeros: true,
    disableThousandSeparator,
    roundingMode,
    leastDigits,
  })
  // Rounding up can take a zero away, and the display cuts off as many as are counted here.
  return { formattedValue: value, leadingZeros: countLeadingZeros(new BigNumber(facts.roundValue)), ...facts }
}
