import { shortenPrice } from '@kit/states/jotai/contexts/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'

/** An order's price, the way round and to the digit that it was typed. */
export function describeLimitPrice({ quote, limitPrice }: Pick<SwapOrder, 'quote' | 'limitPrice'>) {
  const { text = '', isReversed = false } = limitPrice ?? {}
  const paid = { token: quote.fromTokenInfo, amount: toDecimal(quote.fromAmount) }
  const received = { token: quote.toTokenInfo, amount: toDecimal(quote.toAmount) }
  const [one, other] = isReversed ? [received, paid] : [paid, received]
  // The amounts are rounded: 0.000333 would come out of them as 0.000332999. The market's price may have moved on.
  const difference = one.amount.times(toDecimal(text)).minus(other.amount).abs()
  const isOfOffer = difference.lte(other.amount.shiftedBy(-6))
  return {
    rate: isOfOffer ? text : shortenPrice(other.amount.div(one.amount)),
    fromToken: one.token,
    toToken: other.token,
  }
}
