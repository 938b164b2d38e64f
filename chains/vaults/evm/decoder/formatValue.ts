/*
 * Writes allowances as decimal text, with a word for the largest uint256.
 */
import { formatUnits, getBigInt, MaxUint256 } from 'ethers'
import type { BigNumberish } from 'ethers'

export const InfiniteAmountText = 'Infinite'
export const InfiniteAmountHex = `0x${MaxUint256.toString(16)}`

/** An allowance as it is shown. */
export function formatValue(value: BigNumberish, decimals: number): string {
  // With 6 decimals, 1500000 becomes `1.5`.
  const amount = getBigInt(value)
  return amount === MaxUint256 ? InfiniteAmountText : formatUnits(amount, decimals)
}
