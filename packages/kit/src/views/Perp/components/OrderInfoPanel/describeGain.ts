/*
 * Turns a dollar amount into sign, digits and colour, which callers can use apart or join with
 * writeGain.
 */
import type { BigNumber } from 'bignumber.js'
import type { ColorValue } from '@components/index'
import { formatLocalNumber } from '@shared/numbers/formatLocalNumber'
import { toDecimal } from '@shared/numbers/toDecimal'

type Gain = { plusOrMinus: '+' | '-' | ''; formatted: string; color: ColorValue }

/** Dollars that were won or, below 0, lost. What rounds to nothing is neither. */
export function describeGain(amount: BigNumber.Value): Gain {
  // Rounded before the sign is chosen, so that -0.004 doesn't become a red minus zero.
  const dollars = toDecimal(amount).decimalPlaces(2)
  const formatted = formatLocalNumber(dollars.abs()).value
  if (dollars.gt(0)) return { plusOrMinus: '+', formatted, color: '$green11' }
  if (dollars.lt(0)) return { plusOrMinus: '-', formatted, color: '$red11' }
  return { plusOrMinus: '', formatted, color: '$text' }
}

/**
 * The sign goes before the dollar sign: a loss begins with '-$'.
 */
export const writeGain = ({ plusOrMinus, formatted }: Gain): string => `${plusOrMinus}$${formatted}`
