import { useState } from 'react'
import { useHyperliquidActions, type PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'

type OrderToCancel = {
  order: PerpsOpenOrder
  /** Unknown until the markets are there. */
  assetId: number | undefined
  /** Whose order it is. */
  accountAddress: string
}

/** For the row of one order. */
export function useCancelOrder({ order, assetId, accountAddress }: OrderToCancel) {
  const actions = useHyperliquidActions()
  const [isLoading, setIsLoading] = useState(false)
  const cancel = async () => {
    if (assetId === undefined) return
    setIsLoading(true)
    // A notice says how it went.
    await actions.current.cancelOrder([{ assetId, oid: order.oid }], { accountAddress }).catch(() => {})
    setIsLoading(false)
  }
  return { isLoading, cancel }
}
