import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapOrder } from './SwapOrder'

/** Has the provider make a transaction of the offer. What it is has to be checked. */
export const requestBuild = ({ quote, ...order }: SwapOrder): Promise<SwapBuildResult> =>
  backgroundApiProxy.serviceSwap.fetchBuildTx({
    fromToken: quote.fromTokenInfo,
    toToken: quote.toTokenInfo,
    fromTokenAmount: quote.fromAmount ?? '',
    toTokenAmount: quote.toAmount,
    userAddress: order.address,
    receivingAddress: order.receivingAddress,
    provider: quote.info.provider,
    slippagePercentage: order.slippage,
    quoteResultCtx: quote.quoteResultCtx,
    accountId: order.accountId,
    protocol: quote.protocol ?? EProtocolOfExchange.SWAP,
    kind: quote.kind ?? ESwapQuoteKind.SELL,
  })
