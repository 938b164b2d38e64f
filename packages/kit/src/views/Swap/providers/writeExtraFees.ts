import { writePayment } from '@shared/numbers/writePayment'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** What the provider charges beside the amount. Empty when that is nothing. */
export const writeExtraFees = ({ fee }: SwapQuoteResult): string =>
  (fee?.otherFeeInfos ?? [])
    .filter(({ amount }) => Number(amount) !== 0)
    .map(({ token, amount }) => `${writePayment(amount)} ${cleanTokenSymbol(token.symbol)}`)
    .join(' + ')
