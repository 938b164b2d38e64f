/*
 * Turns a freshly signed order into the entry that the list of orders shows, without asking the
 * exchange's server for it. Writing an order down and looking for an equal one both start from
 * this entry, so they compare like with like.
 */
import type { SwapOrderOwner } from '@background/dbs/simple/entities/SimpleDbEntitySwapConfigs'
import { vaultFactory } from '@chains/vaultFactory'
import { ESwapLimitOrderStatus, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { SwapOrderPlacement } from '@shared/types/swapRequests'
import type { SwapOrderDomain } from '@shared/types/swapSignedOrder'
import type { SwapToken } from '@shared/types/swapToken'
import { readByContract } from '../tokens/readByContract'

/**
 * What was signed, together with whose it is and the tokens as the user chose them.
 */
export type OrderToKeep = Pick<SwapOrderPlacement, 'networkId' | 'provider' | 'userAddress' | 'order'> &
  SwapOrderOwner & { domain: SwapOrderDomain; fromToken: SwapToken; toToken: SwapToken }

/**
 * An order with this receiver pays out to its owner.
 */
const ownerReceives = `0x${'0'.repeat(40)}`

/** As the list of orders shows it. */
export async function describeSignedOrder({
  networkId,
  provider,
  userAddress,
  order: message,
  domain,
  fromToken,
  toToken,
}: OrderToKeep): Promise<SwapLimitOrder> {
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  // The id follows from domain, message and owner alone. The same order handed over twice
  // therefore has one id, by which `hasSameOrder` recognises it.
  const [orderId, fromTokenInfo, toTokenInfo] = await Promise.all([
    vault.identifyOrder({ domain, message, owner: userAddress }),
    readByContract(fromToken),
    readByContract(toToken),
  ])
  // Nothing has been traded yet; `judgeOrder` later replaces status and executed amounts.
  // `validTo` counts seconds and `expiredAt` milliseconds: 4,000,000,000 becomes
  // 4,000,000,000,000.
  return {
    orderId,
    status: ESwapLimitOrderStatus.OPEN,
    networkId,
    provider,
    payAddress: userAddress,
    receiveAddress: message.receiver === ownerReceives ? userAddress : message.receiver,
    kind: message.kind === 'buy' ? ESwapQuoteKind.BUY : ESwapQuoteKind.SELL,
    fromTokenInfo,
    toTokenInfo,
    fromAmount: message.sellAmount,
    toAmount: message.buyAmount,
    executedSellAmount: '0',
    executedBuyAmount: '0',
    partiallyFillable: message.partiallyFillable,
    createdAt: Date.now(),
    expiredAt: message.validTo * 1000,
    domain,
  }
}
