import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { useDebounce } from '@kit/hooks/useDebounce'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'
import { buildWrapOffer } from './buildWrapOffer'
import { fetchSpeedSwapQuote } from './fetchSpeedSwapQuote'

/** Milliseconds that the amount must stand still before anybody is asked. */
const typingPause = 300
const pollingInterval = 10_000

type SpeedSwapWish = {
  fromToken?: SwapToken
  toToken?: SwapToken
  amount: string
  account?: { id: string; address: string }
  /** Percent. */
  slippage: number
  provider: string
  spenderAddress: string
  /** The newest approval: who answers must know its block. */
  approved?: { txId?: string; blockNumber?: number }
}

type Offer = {
  quote?: SwapQuoteResult
  refusal?: string
  isLoading: boolean
  /** It can be taken once an earlier sale is in a block. */
  isWaiting?: boolean
}

/** What the provider gives for just the amount that stands in the field, never for an earlier one. */
export function useSpeedSwapOffer({
  fromToken,
  toToken,
  amount,
  account,
  slippage,
  provider,
  spenderAddress,
  approved,
}: SpeedSwapWish): Offer & { refresh: () => Promise<void> } {
  const isAmount = findAmountProblem(amount, fromToken?.decimals) === undefined && toDecimal(amount).gt(0)
  const pair = isAmount && fromToken && toToken ? { fromToken, toToken } : undefined
  const wrapOffer = pair && buildWrapOffer({ ...pair, amount })
  const key =
    pair &&
    !wrapOffer &&
    [fromToken?.contractAddress, toToken?.contractAddress, amount, account?.address, slippage, provider].join(
      ' ',
    )
  const settledKey = useDebounce(key, typingPause)
  const { result, run: refresh } = usePromiseResult(
    async () => {
      if (!pair || !key) return undefined
      const offer = await fetchSpeedSwapQuote({
        ...pair,
        amount,
        account,
        slippage,
        provider,
        spenderAddress,
        blockNumber: approved?.blockNumber,
      })
      return { key, approvedBy: approved?.txId, ...offer }
    },
    [settledKey, approved?.txId],
    { pollingInterval, revalidateOnReconnect: true },
  )
  if (wrapOffer) return { quote: wrapOffer, isLoading: false, refresh }
  if (!key || result?.key !== key) return { isLoading: Boolean(key), refresh }
  const { quote, approvedBy, isWaiting } = result
  // It still wants the approval that has just been given.
  if (quote?.allowanceResult && approvedBy !== approved?.txId) return { isLoading: true, refresh }
  // It would be signed as it is, whatever stands in the field.
  const isOfAmount = quote?.toAmount && toDecimal(quote.fromAmount).eq(toDecimal(amount))
  return {
    ...(isOfAmount ? { quote } : { refusal: quote?.errorMessage }),
    isLoading: false,
    isWaiting,
    refresh,
  }
}
