import { useEffect, useEffectEvent } from 'react'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { useSwapPreSwapStateAtom, type SwapStep } from '@kit/states/jotai/contexts/swap'
import {
  ESwapLimitOrderStatus as Order,
  ESwapStepStatus as Step,
  ESwapTabSwitchType,
  ESwapTxHistoryStatus as Swap,
} from '@shared/enums/swap'
import { explainFailedSwap } from '@shared/helpers/explainFailedSwap'

/** A swap that is being cancelled is neither done nor failed. */
const ofSwap: Partial<Record<Swap, Step>> = { [Swap.SUCCESS]: Step.SUCCESS, [Swap.FAILED]: Step.FAILED }

const ofOrder: Partial<Record<Order, Step>> = {
  [Order.FULFILLED]: Step.SUCCESS,
  [Order.PARTIALLY_FILLED]: Step.SUCCESS,
  [Order.CANCELLED]: Step.FAILED,
  [Order.EXPIRED]: Step.FAILED,
}

/** The last step ends as the swap itself does, or the order. */
export function usePreSwapStepStatusSync(): void {
  const [{ steps, preSwapData }, setState] = useSwapPreSwapStateAtom()
  const [{ swapHistoryPendingList, swapLimitOrders }] = useInAppNotificationAtom()
  const { txHash, orderId } = steps.at(-1) ?? {}

  const findEnd = (): Pick<SwapStep, 'status' | 'errorMessage'> | undefined => {
    if (preSwapData.swapType === ESwapTabSwitchType.LIMIT) {
      const order = swapLimitOrders.find((known) => known.orderId === orderId)
      const isOpen = !order || [Order.OPEN, Order.PRESIGNATURE_PENDING].includes(order.status)
      return isOpen ? undefined : { status: ofOrder[order.status] ?? Step.PENDING }
    }
    const item = swapHistoryPendingList.find(({ txInfo }) =>
      txInfo.useOrderId ? txInfo.orderId === orderId : txInfo.firstTxId === txHash,
    )
    if (!item || item.status === Swap.PENDING) return undefined
    return { status: ofSwap[item.status] ?? Step.PENDING, errorMessage: explainFailedSwap(item) }
  }
  const sync = useEffectEvent(() => {
    const end = txHash || orderId ? findEnd() : undefined
    if (!end || end.status === steps.at(-1)?.status) return
    setState((state) => ({
      ...state,
      steps: state.steps.map((step, at) =>
        at === steps.length - 1 ? { ...step, errorMessage: undefined, ...end } : step,
      ),
    }))
  })
  useEffect(() => sync(), [txHash, orderId, swapHistoryPendingList, swapLimitOrders])
}
