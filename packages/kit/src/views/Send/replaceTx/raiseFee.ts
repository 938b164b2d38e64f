import { BigNumber } from 'bignumber.js'
import { feePrices, listFeePrices, writeFeePrices } from '@kit/components/FeeEditor/feePrices'
import { REPLACE_TX_FEE_UP_RATIO } from '@shared/constants/feeRatios'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** The least that a replacement has to offer, and no less than what the network takes now. */
export function raiseFee({
  replacedFee,
  currentFee,
}: {
  replacedFee: FeeInfoUnit
  currentFee?: FeeInfoUnit
}): FeeInfoUnit {
  const { feeDecimals } = replacedFee.common
  const raise = (price: string | undefined, current: string | undefined) => {
    const least = toDecimalOr(0, price)
      .times(REPLACE_TX_FEE_UP_RATIO)
      .decimalPlaces(feeDecimals, BigNumber.ROUND_UP)
    // A price of 0 isn't taken again either.
    const smallest = toDecimalOr(0, 1).shiftedBy(-feeDecimals)
    return BigNumber.max(least, smallest, toDecimalOr(0, current)).toFixed()
  }
  const prices = listFeePrices(replacedFee).map((name) => {
    const { read } = feePrices[name]
    return [name, raise(read(replacedFee), currentFee && read(currentFee))]
  })
  return writeFeePrices({ fee: replacedFee, prices: Object.fromEntries(prices) })
}
