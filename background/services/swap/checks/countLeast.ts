import { parseAmount } from '@shared/numbers/parseAmount'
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
  if (minToAmount) return parseAmount({ amount: minToAmount, decimals })
  const millionths = BigInt(Math.round((100 - slippage) * 1e4))
  return (parseAmount({ amount: toAmount, decimals }) * millionths) / 1_000_000n
}
