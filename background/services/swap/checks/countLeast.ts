import { BigNumber } from 'bignumber.js'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** What the review promises at the least, in the received token's smallest unit. */
export function countLeast({
  quote: { minToAmount, toAmount = '', toTokenInfo },
  slippage,
}: {
  quote: SwapQuoteResult
  /** Percent. */
  slippage: number
}): bigint {
  const { decimals } = toTokenInfo
  // A provider may name more decimals than the token has.
  const read = (amount: string) =>
    parseAmount({ amount: toDecimal(amount).toFixed(decimals, BigNumber.ROUND_DOWN), decimals })
  const millionths = BigInt(Math.round((100 - slippage) * 1e4))
  const bySlippage = (read(toAmount) * millionths) / 1_000_000n
  if (!minToAmount) return bySlippage
  const named = read(minToAmount)
  // Rounding apart, a lower one isn't what the slippage beside it says.
  return named * 1000n < bySlippage * 999n ? bySlippage : named
}
