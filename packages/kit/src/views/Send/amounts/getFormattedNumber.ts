import { BigNumber } from 'bignumber.js'
import { formatLocalNumber } from '@shared/numbers/formatLocalNumber'
import { toDecimal } from '@shared/numbers/toDecimal'

type FormatOptions = {
  /** How many digits may stand behind the decimal sign. */
  decimal?: number
  /** Always as many. */
  fullPrecision?: boolean
  roundingMode?: BigNumber.RoundingMode
}

/** With separators, as the app writes numbers everywhere. Null for what is no number. */
export function getFormattedNumber(
  value: BigNumber.Value | undefined,
  { decimal = 7, fullPrecision = false, roundingMode = BigNumber.ROUND_FLOOR }: FormatOptions = {},
): string | null {
  const number = toDecimal(value)
  if (!number.isFinite()) return null
  const rounded = number.decimalPlaces(decimal, roundingMode)
  const digits = fullPrecision ? decimal : (rounded.decimalPlaces() ?? 0)
  return formatLocalNumber(rounded, { digits }).value
}
