import { BigNumber } from 'bignumber.js'

/** Digits that two parts of it could take would be tried in either, for each digit anew. */
const decimalText = /^[+-]?(\d+(\.\d*)?|\.\d+)(e[+-]?\d{1,3})?$/i

/** Reads a number exactly. What isn't a decimal number gives NaN, so that a list or a screen can go on. */
export function toDecimal(value: BigNumber.Value | null | undefined): BigNumber {
  const isReadable = typeof value === 'string' ? decimalText.test(value) : value != null
  return new BigNumber(isReadable && value != null ? value : Number.NaN)
}
