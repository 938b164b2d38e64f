import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapOrder } from './SwapOrder'

const describeBuild = ({ quote, ...order }: SwapOrder) => ({
  fromToken: quote.fromTokenInfo,
  toToken: quote.toTokenInfo,
  fromTokenAmount: quote.fromAmount ?? '',
  userAddress: order.address,
  receivingAddress: order.receivingAddress,
  provider: quote.info.provider,
  slippagePercentage: order.slippage,
  quoteResultCtx: quote.quoteResultCtx,
  accountId: order.accountId,
  protocol: quote.protocol ?? EProtocolOfExchange.SWAP,
  kind: quote.kind ?? ESwapQuoteKind.SELL,
})

/** Has the provider make a transaction of the offer. What it is has to be checked. */
export const requestBuild = (order: SwapOrder, { isQuiet = false } = {}) =>
  backgroundApiProxy.serviceSwap.fetchBuildTx({
    ...describeBuild(order),
    toTokenAmount: order.quote.toAmount,
    isQuiet,
  })

/** The same, of who trades on a token's page. */
export const requestSpeedBuild = (order: SwapOrder) =>
  backgroundApiProxy.serviceSwap.fetchBuildSpeedSwapTx(describeBuild(order))
