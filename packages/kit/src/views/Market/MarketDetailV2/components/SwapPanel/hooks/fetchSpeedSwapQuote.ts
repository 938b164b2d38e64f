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

/**
 * The provider's offer, and whether it has to wait: a sale on its way uses up what is approved now. Until it is in a block,
 * the next one would fail, and cost its fee. So would another approval, whose fee is estimated for the old state.
 */
export async function fetchSpeedSwapQuote({
  fromToken,
  toToken,
  amount,
  account,
  slippage,
  provider,
  spenderAddress,
  blockNumber,
}: SpeedSwapQuery): Promise<{ quote?: SwapQuoteResult; isWaiting: boolean }> {
  const { serviceJournal, serviceSwap } = backgroundApiProxy
  const { networkId, contractAddress: tokenAddress } = fromToken
  // Before the offer, so that a block in between is never forgotten.
  const spends =
    account && tokenAddress
      ? await serviceJournal.fetchWaitingSpends({ accountId: account.id, networkId })
      : {}
  const asked = serviceSwap.fetchQuotes({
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
  const quotes = await asked.catch((): SwapQuoteResult[] => [])
  // An order to sign can't be placed here.
  const found = quotes.find((one) => one.info.provider === provider && !one.swapShouldSignedData)
  // Whatever the offer names, no one else is approved, and for no more than is sold.
  const allowanceResult = found?.allowanceResult && {
    ...found.allowanceResult,
    allowanceTarget: spenderAddress,
    amount,
  }
  const quote = found && { ...found, allowanceResult }
  const { taken } = takeOffWaiting({ networkId, address: tokenAddress, balance: '0', spends })
  if (!quote || !account || taken === '0') return { quote, isWaiting: false }
  const { isApproved, allowance } = await serviceSwap.fetchApproveAllowance({
    networkId,
    tokenAddress,
    spenderAddress,
    walletAddress: account.address,
    amount: toDecimal(amount).plus(taken).toFixed(),
    accountId: account.id,
  })
  return { quote, isWaiting: !isApproved && (toDecimal(allowance).gt(0) || !quote.allowanceResult) }
}
