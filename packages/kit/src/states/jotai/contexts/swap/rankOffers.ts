import { ESwapQuoteKind } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** Who can serve, the best first: who gives the most, or asks the least for what is wanted. */
export function rankOffers(quotes: readonly SwapQuoteResult[]): SwapQuoteResult[] {
  return quotes
    .filter(({ info, toAmount }) => info.provider && toAmount)
    .toSorted((a, b) =>
      a.kind === ESwapQuoteKind.BUY
        ? (toDecimal(a.fromAmount).comparedTo(toDecimal(b.fromAmount)) ?? 0)
        : (toDecimal(b.toAmount).comparedTo(toDecimal(a.toAmount)) ?? 0),
    )
}
