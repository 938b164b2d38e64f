/*
 * Gives a chosen fee in fee units, in coins and in fiat. The range comes first, each of its
 * amounts is then converted to coins, and fiat is worked out from the coin amounts. All of it
 * stays in decimals and strings, so no digits are lost to floating point.
 */
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FeeTotals } from '@shared/types/sendSelectedFeeInfo'
import { calculateTotalFeeNative } from './calculateTotalFeeNative'
import { calculateTotalFeeRange, type FeeRangeParams } from './calculateTotalFeeRange'

/** The totals of a chosen fee. Without a price of the coin, pass 0. */
export function calculateFeeForSend({
  nativeTokenPrice,
  ...params
}: FeeRangeParams & { nativeTokenPrice: number | string }): FeeTotals {
  const feeRange = calculateTotalFeeRange(params)
  const { max, min, maxForDisplay, minForDisplay, original, withoutBaseFee } = feeRange
  // The range says whether its amounts hold the base fee already; passing that on keeps the base
  // fee from being counted twice.
  const toNative = (amount: string) =>
    calculateTotalFeeNative({ amount, feeInfo: params.feeInfo, withoutBaseFee })
  const toFiat = (native: string) => toDecimal(native).times(toDecimal(nativeTokenPrice)).toFixed()

  const totalNative = toNative(max)
  const totalNativeMin = toNative(min)
  const totalNativeForDisplay = toNative(maxForDisplay)
  const totalNativeMinForDisplay = toNative(minForDisplay)
  // Without an original amount this stays undefined, and so does its fiat value, rather than
  // turning into 0.
  const originalTotalNative = original && toNative(original)
  return {
    total: max,
    totalMin: min,
    totalNative,
    totalNativeMin,
    totalNativeForDisplay,
    totalNativeMinForDisplay,
    totalFiat: toFiat(totalNative),
    totalFiatMin: toFiat(totalNativeMin),
    totalFiatForDisplay: toFiat(totalNativeForDisplay),
    totalFiatMinForDisplay: toFiat(totalNativeMinForDisplay),
    feeRange,
    originalTotalNative,
    originalTotalFiat: originalTotalNative && toFiat(originalTotalNative),
  }
}
