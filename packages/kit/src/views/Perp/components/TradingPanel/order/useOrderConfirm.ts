/*
 * Sends a drafted order and clears the form's figures once it is, or may be, placed. `confirm`
 * does nothing while the shared loading flag is set. It also resolves when sending fails, so a
 * caller can't tell the outcome from it.
 */
import {
  emptyFigures,
  useHyperliquidActions,
  useTradingFormAtom,
  useTradingLoadingAtom,
} from '@kit/states/jotai/contexts/perps'
import { DEFAULT_SLIPPAGE } from '@shared/constants/perps'
import { mayHaveGoneThrough } from '@shared/perps/failures'
import type { OrderDraft } from './draftOrder'

/** Sends an order as it was shown. `price` is the market's, from which the worst one was worked out. */
export function useOrderConfirm() {
  const actions = useHyperliquidActions()
  const [isSending] = useTradingLoadingAtom()
  const [, setForm] = useTradingFormAtom()

  const confirm = async (order: OrderDraft, price: string): Promise<void> => {
    if (isSending) return
    const { accountAddress, assetId, side, type, size, limitPrice, tpTriggerPx, slTriggerPx } = order
    // Ready for the next order.
    const empty = () => setForm((form) => ({ ...form, ...emptyFigures }))
    try {
      await actions.current.orderOpen({
        accountAddress,
        assetId,
        isBuy: side === 'long',
        type,
        size,
        price: limitPrice ?? price,
        slippage: DEFAULT_SLIPPAGE,
        ...(tpTriggerPx && { tpTriggerPx }),
        ...(slTriggerPx && { slTriggerPx }),
      })
      empty()
    } catch (error) {
      // An order that may have gone through must not stay in the form, where another press would
      // place it twice. After other failures the figures stay for a new try.
      if (mayHaveGoneThrough(error)) empty()
    }
  }
  return { confirm, isSending }
}
