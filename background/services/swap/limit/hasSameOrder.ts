import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ESwapLimitOrderStatus, ESwapQuoteKind } from '@shared/enums/swap'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { recentMs } from '../../journal/findSameTransfer'
import { describeSignedOrder } from './describeSignedOrder'
import type { OrderToKeep } from './describeSignedOrder'
import { isOpenOrder } from './isOpenOrder'

const describeTrade = (order: SwapLimitOrder): string => {
  const { networkId, payAddress, receiveAddress, kind, fromTokenInfo, toTokenInfo } = order
  const tokens = [fromTokenInfo, toTokenInfo].map(({ contractAddress }) => contractAddress)
  const amount = kind === ESwapQuoteKind.BUY ? order.toAmount : order.fromAmount
  return [networkId, payAddress, receiveAddress, ...tokens, kind, amount].join(' ').toLowerCase()
}

const getPrice = ({ fromAmount, toAmount }: SwapLimitOrder) => toDecimal(toAmount).div(fromAmount)

/** The market's price is another one a moment later. */
const isAlike = (a: SwapLimitOrder, b: SwapLimitOrder): boolean =>
  describeTrade(a) === describeTrade(b) && getPrice(a).minus(getPrice(b)).abs().lt(getPrice(a).times(0.01))

/**
 * Whether an order for the same stands, or was filled a moment after it was placed: whoever heard no answer places
 * another one, and pays for both. An order that is only handed over once more is none.
 */
export async function hasSameOrder({
  backgroundApi,
  ...toPlace
}: OrderToKeep & { backgroundApi: BackgroundApi }): Promise<boolean> {
  const wanted = await describeSignedOrder(toPlace)
  const orders = await backgroundApi.simpleDb.signedOrders.getOrders()
  if (orders.some(({ orderId }) => orderId === wanted.orderId)) return false
  const mayCount = (order: SwapLimitOrder) =>
    isOpenOrder(order) ||
    (order.status === ESwapLimitOrderStatus.FULFILLED && Math.abs(Date.now() - order.createdAt) < recentMs)
  return orders.some((order) => mayCount(order) && isAlike(order, wanted))
}
