import type { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'

/** Reads a number of a token's entry, which may be missing or unreadable. */
export function toDecimalOr(fallback: number, value: BigNumber.Value | null | undefined): BigNumber {
  const number = toDecimal(value)
  return number.isNaN() ? toDecimal(fallback) : number
}
