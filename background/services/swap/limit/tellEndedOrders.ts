/*
 * Compares two snapshots of the order list and shows a toast for orders that were open in the
 * earlier one and are filled or cancelled in the later. It keeps no state, so the caller must pass
 * the previous list itself; passing the same pair twice tells the same endings again.
 */
import BigNumber from 'bignumber.js'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { ESwapLimitOrderStatus } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeBalance } from '@shared/numbers/writeBalance'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { isOpenOrder } from './isOpenOrder'

const { CANCELLED, FULFILLED } = ESwapLimitOrderStatus

/** Tells the user which orders were filled or cancelled since `previousOrders`. Of one that ran out, it says nothing. */
export function tellEndedOrders({
  backgroundApi: { serviceApp },
  orders,
  previousOrders,
}: {
  backgroundApi: BackgroundApi
  orders: SwapLimitOrder[]
  previousOrders: SwapLimitOrder[]
}): void {
  const { formatMessage } = appLocale.intl
  // Starting from the formerly open orders keeps quiet about those that had already ended and
  // those that first appear now. One absent from the new list is undefined below and gets no
  // toast.
  for (const { orderId } of previousOrders.filter(isOpenOrder)) {
    const order = orders.find((candidate) => candidate.orderId === orderId)
    if (order?.status === FULFILLED) {
      const { fromTokenInfo: fromToken, toTokenInfo: toToken } = order
      serviceApp.showToast({
        toastId: orderId,
        method: 'success',
        title: formatMessage({ id: ETranslations.limit_toast_order_filled }),
        message: formatMessage(
          { id: ETranslations.limit_toast_order_content },
          {
            num1: writeBalance(readUnits(order.executedSellAmount, fromToken)),
            token1: fromToken.symbol,
            num2: writeBalance(readUnits(order.executedBuyAmount, toToken)),
            token2: toToken.symbol,
          },
        ),
      })
    }
    if (order?.status === CANCELLED) {
      const title = formatMessage({ id: ETranslations.limit_toast_order_cancelled })
      serviceApp.showToast({ toastId: orderId, method: 'success', title })
    }
  }
}

/**
 * Amounts arrive in the token's smallest unit: 1500000 with 6 decimals becomes 1.5. A missing
 * amount counts as 0, and missing decimals leave the number unshifted. toFixed avoids exponent
 * notation.
 */
const readUnits = (units = '0', { decimals = 0 }: { decimals?: number }) =>
  new BigNumber(units).shiftedBy(-decimals).toFixed()
