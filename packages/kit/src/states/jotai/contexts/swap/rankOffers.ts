import { ESwapQuoteKind } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { sumExtraFees } from './sumExtraFees'

/** What a sale brings once the fees beside it are paid. */
function countGain(quote: SwapQuoteResult) {
  const received = toDecimal(quote.toAmount)
  const gain = received.minus(sumExtraFees(quote).div(toDecimal(quote.toTokenInfo.price)))
  return gain.isFinite() ? gain : received
}

/** Who can serve, the best first: who gives the most, or asks the least for what is wanted. */
export function rankOffers(quotes: readonly SwapQuoteResult[]): SwapQuoteResult[] {
  return quotes
    .filter(({ info, toAmount }) => info.provider && toAmount)
    .toSorted((a, b) =>
      a.kind === ESwapQuoteKind.BUY
        ? (toDecimal(a.fromAmount).comparedTo(toDecimal(b.fromAmount)) ?? 0)
        : (countGain(b).comparedTo(countGain(a)) ?? 0),
    )
}
