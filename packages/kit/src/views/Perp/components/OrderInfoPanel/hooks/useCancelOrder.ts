import { useLayoutEffect, useRef, useState } from 'react'
import { shieldSecondPress } from '@components/index'
import { useHyperliquidActions, type PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'

type OrderToCancel = {
  order: PerpsOpenOrder
  /** Unknown until the markets are there. */
  assetId: number | undefined
  /** Whose order it is. */
  accountAddress: string
}

/** For the row of one order, which goes away with it. */
export function useCancelOrder({ order, assetId, accountAddress }: OrderToCancel) {
  const actions = useHyperliquidActions()
  const [isLoading, setIsLoading] = useState(false)
  const isPressed = useRef(false)
  // The next row's "Cancel" comes to lie under the finger, and may be that of a stop loss.
  useLayoutEffect(
    () => () => {
      if (isPressed.current) shieldSecondPress()
    },
    [],
  )
  const cancel = async () => {
    if (assetId === undefined) return
    isPressed.current = true
    setIsLoading(true)
    // A notice says how it went.
    await actions.current
      .cancelOrder([{ assetId, oid: order.oid }], { accountAddress })
      .catch(() => (isPressed.current = false))
    setIsLoading(false)
  }
  return { isLoading, cancel }
}
