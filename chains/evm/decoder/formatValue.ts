import { getBigInt, MaxUint256 } from 'ethers'
import type { BigNumberish } from 'ethers'
import { writeAmount } from '@shared/numbers/writeAmount'

export const InfiniteAmountText = 'Infinite'
export const InfiniteAmountHex = `0x${MaxUint256.toString(16)}`

/** An allowance as it is shown. Tokens choose their decimals themselves, also more than the library can write. */
export function formatValue(value: BigNumberish, decimals: number): string {
  const units = getBigInt(value)
  if (units === MaxUint256) return InfiniteAmountText
  const amount = writeAmount({ units, decimals })
  return decimals > 0 && !amount.includes('.') ? `${amount}.0` : amount
}
