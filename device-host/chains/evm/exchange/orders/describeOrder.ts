/*
 * Joins an order's signed terms, its progress on the chain and the records of its two tokens into
 * one entry. Amounts stay strings in smallest units, and no prices are passed on, so the token
 * infos carry none.
 */
import { ESwapQuoteKind } from '@shared/endpoints/serverEnums'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { SwapOrderDomain } from '@shared/types/swapSignedOrder'
import type { EvmNetwork } from '../../createEvmNetwork'
import { findToken, toSwapToken } from '../findToken'
import { orderProvider } from '../markets'
import type { PlacedOrder } from './createOrderBook'
import { coinInOrders } from './orderForm'

/** An order as the wallet lists it. */
export const describeOrder = async ({
  network,
  domain,
  order: { id, status, owner, order, sold, bought, createdAt },
}: {
  network: EvmNetwork
  domain: SwapOrderDomain
  order: PlacedOrder
}): Promise<SwapLimitOrder> => {
  // findToken knows the coin by an empty contract, so the address that stands for it in orders is
  // translated. Only the bought side can hold it.
  const [from, to] = await Promise.all([
    findToken({ network, contract: order.sellToken }),
    findToken({ network, contract: order.buyToken === coinInOrders ? '' : order.buyToken }),
  ])
  // validTo counts seconds and createdAt milliseconds, so the end is multiplied to match.
  return {
    orderId: id,
    status,
    networkId: network.id,
    provider: orderProvider.provider,
    payAddress: owner,
    receiveAddress: order.receiver,
    kind: order.kind === 'buy' ? ESwapQuoteKind.BUY : ESwapQuoteKind.SELL,
    fromTokenInfo: toSwapToken({ token: from }),
    toTokenInfo: toSwapToken({ token: to }),
    fromAmount: order.sellAmount,
    toAmount: order.buyAmount,
    executedSellAmount: sold.toString(),
    executedBuyAmount: bought.toString(),
    totalFee: { fullFeeAmount: '0' },
    partiallyFillable: order.partiallyFillable,
    createdAt,
    expiredAt: order.validTo * 1000,
    domain,
  }
}
