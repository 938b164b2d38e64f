import type { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** What is charged beside the amount, in the currency of the tokens' prices. What has no price can't be counted. */
export const sumExtraFees = ({ fee }: SwapQuoteResult): BigNumber =>
  (fee?.otherFeeInfos ?? [])
    .map(({ token, amount }) => toDecimal(amount).times(toDecimal(token.price)))
    .filter((value) => value.isFinite())
    .reduce((sum, value) => sum.plus(value), toDecimal(0))
