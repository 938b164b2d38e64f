import { useState } from 'react'
import { useVanishingRow } from '@components/index'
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
  // The next order may be a stop loss.
  const setVanishes = useVanishingRow()
  const cancel = async () => {
    if (assetId === undefined) return
    setVanishes(true)
    setIsLoading(true)
    // A notice says how it went.
    await actions.current
      .cancelOrder([{ assetId, oid: order.oid }], { accountAddress })
      .catch(() => setVanishes(false))
    setIsLoading(false)
  }
  return { isLoading, cancel }
}
