import { BigNumber } from 'bignumber.js'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { FeeRange } from '@shared/types/sendSelectedFeeInfo'
import { readFee } from './readFee'

/** The fee of chains that charge gas. The limit for display is what the transaction is expected to use. */
export function calculateGasFeeRange({ gas, gasEIP1559, feeDot }: FeeInfoUnit): FeeRange {
  const { gasLimit, gasLimitForDisplay } = gasEIP1559 ?? gas ?? { gasLimit: '0' }
  const limit = readFee(gasLimit)
  // Some room above it is usual. With a limit of 1 for display, a server could hide any price of gas.
  const shownLimit = BigNumber.max(readFee(gasLimitForDisplay || gasLimit), limit.idiv(2))

  const highest = readFee(gasEIP1559?.maxFeePerGas ?? gas?.gasPrice ?? 0)
  const expected = gasEIP1559
    ? BigNumber.min(
        highest,
        readFee(gasEIP1559.baseFeePerGas || 0).plus(readFee(gasEIP1559.maxPriorityFeePerGas || 0)),
      )
    : highest

  const tip = readFee(feeDot?.extraTipInDot || 0)
  const total = (price: BigNumber, amount: BigNumber) => price.times(amount).plus(tip).toFixed()
  return {
    max: total(highest, limit),
    min: total(expected, limit),
    maxForDisplay: total(highest, shownLimit),
    minForDisplay: total(expected, shownLimit),
  }
}
