import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ESwapQuoteKind, ESwapTabSwitchType } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import { takeOffWaiting } from '@shared/tokens/takeOffWaiting'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'

type SpeedSwapQuery = {
  fromToken: SwapToken
  toToken: SwapToken
  /** In token units. */
  amount: string
  account?: { id: string; address: string }
  /** Percent. */
  slippage: number
  provider: string
  spenderAddress: string
  blockNumber?: number
}

/** The provider's offer, with the approval that it needs once all that waits is in a block. */
export async function fetchSpeedSwapQuote({
  fromToken,
  toToken,
  amount,
  account,
  slippage,
  provider,
  spenderAddress,
  blockNumber,
}: SpeedSwapQuery): Promise<SwapQuoteResult | undefined> {
  const { serviceJournal, serviceSwap } = backgroundApiProxy
  const { networkId, contractAddress: tokenAddress } = fromToken
  // Before the offer, so that a block in between is never forgotten.
  const spends =
    account && tokenAddress
      ? await serviceJournal.fetchWaitingSpends({ accountId: account.id, networkId })
      : {}
  const quotes = await serviceSwap.fetchQuotes({
    fromToken,
    toToken,
    fromTokenAmount: amount,
    userAddress: account?.address,
    receivingAddress: account?.address,
    accountId: account?.id,
    slippagePercentage: slippage,
    blockNumber,
    protocol: ESwapTabSwitchType.SWAP,
    kind: ESwapQuoteKind.SELL,
  })
  const quote = quotes.find(({ info }) => info.provider === provider)
  const { taken } = takeOffWaiting({ networkId, address: tokenAddress, balance: '0', spends })
  if (!quote?.toAmount || quote.allowanceResult || !account || taken === '0') return quote
  // A sale that waits uses up what is approved now. The next one would fail, and cost its fee.
  const { isApproved, shouldResetApprove } = await serviceSwap.fetchApproveAllowance({
    networkId,
    tokenAddress,
    spenderAddress,
    walletAddress: account.address,
    amount: toDecimal(amount).plus(taken).toFixed(),
    accountId: account.id,
  })
  if (isApproved) return quote
  return { ...quote, allowanceResult: { allowanceTarget: spenderAddress, amount, shouldResetApprove } }
}
