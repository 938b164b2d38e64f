/*
 * Writes whole numbers of any size as hex, by way of a decimal text and a BigInt, so that no
 * digits are lost.
 */
import type { BigNumber } from 'bignumber.js'
import { KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { toDecimal } from './toDecimal'

/** A whole number as hex, with "0x" unless `prefix0x` is false. */
export function numberToHex(
  value: BigNumber.Value,
  { prefix0x = true }: { prefix0x?: boolean } = {},
): string {
  const decimal = toDecimal(value)
  // NaN is no integer either, so text that is no number is refused here too.
  if (!decimal.isInteger() || decimal.isNegative()) {
    throw new KelvraLocalError(`Not a whole number: "${String(value)}"`)
  }
  // toFixed writes no exponent, which BigInt couldn't read: large numbers would otherwise come as
  // 1.15e+77.
  return hexHelpers.hexlify(BigInt(decimal.toFixed()), { noPrefix: !prefix0x })
}
