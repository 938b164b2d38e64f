import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/**
 * Whether a swap takes another amount of a token than was reviewed. Providers round, and what they charge beside the amount
 * changes until the swap is built; with bridges, it may not be named at all.
 */
export function paysOtherwise({
  quote: { fromTokenInfo: sold, toTokenInfo: bought, fromAmount, fee },
  token,
  amount,
}: {
  quote: SwapQuoteResult
  /** Empty for the coin. */
  token: string
  amount: string
}): boolean {
  const isOnOneNetwork = sold.networkId === bought.networkId
  const isSold = sold.contractAddress === token
  const reviewed = toDecimal(isSold ? fromAmount : 0)
  const fees = (fee?.otherFeeInfos ?? [])
    .filter((one) => one.token.networkId === sold.networkId && one.token.contractAddress === token)
    .reduce((sum, one) => sum.plus(toDecimal(one.amount)), toDecimal(0))
  const [built, most] = [toDecimal(amount), reviewed.times(isOnOneNetwork ? 1.01 : 2).plus(fees.times(2))]
  // Where fewer coins go along than are sold, something else would pay.
  if (built.lt(reviewed.times(0.99))) return true
  return built.gt(most) && (isOnOneNetwork || most.gt(0))
}
