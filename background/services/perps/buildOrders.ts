/*
 * Turns requests to open, secure or close a position into orders in the exchange's short field
 * names, keeping no state. Requests carry the position's side, so whatever leaves a position is
 * sent with the side reversed.
 */
import type { OrderParameters } from '@nktkas/hyperliquid'
import { KelvraLocalError } from '@shared/errors'
import { calculateSlippagePrice } from '@shared/perps/prices'

/** As the exchange takes it. */
export type PerpsOrder = OrderParameters['orders'][number]

/**
 * Joined to a request, this makes its optional `slippage` required, so callers settle the value
 * first.
 */
type Slippage = { slippage: number; szDecimals: number }
type Triggers = { tpTriggerPx?: string; slTriggerPx?: string }

export type OpenRequest = Triggers & {
  assetId: number
  isBuy: boolean
  type: 'market' | 'limit'
  price: string
  size: string
  slippage?: number
}

/** `isBuy` is the position's side. */
export type CloseRequest = {
  assetId: number
  isBuy: boolean
  size: string
  limitPx?: string
  midPx?: string
  slippage?: number
}

/** `isBuy` is the position's side. The profit comes before the loss. */
export function buildTriggerOrders({
  assetId,
  isBuy,
  size,
  tpTriggerPx,
  slTriggerPx,
  ...slippage
}: Triggers & Slippage & { assetId: number; isBuy: boolean; size: string }): PerpsOrder[] {
  const build = (tpsl: 'tp' | 'sl', triggerPx: string | undefined): PerpsOrder[] => {
    // Without a trigger price the list is empty and spreading it adds no order.
    if (!triggerPx) return []
    // For a long, `isBuy` is true, so the exit is a sell and its price is worked out from the
    // trigger price as a sell.
    const p = calculateSlippagePrice({ markPrice: triggerPx, isBuy: !isBuy, ...slippage })
    return [
      { a: assetId, b: !isBuy, p, s: size, r: true, t: { trigger: { isMarket: true, triggerPx, tpsl } } },
    ]
  }
  return [...build('tp', tpTriggerPx), ...build('sl', slTriggerPx)]
}

export function buildOpenOrders({ type, price, ...order }: OpenRequest & Slippage): PerpsOrder[] {
  const { assetId, isBuy, size, slippage, szDecimals } = order
  const isMarket = type === 'market'
  const p = isMarket ? calculateSlippagePrice({ markPrice: price, isBuy, slippage, szDecimals }) : price
  // A market order is a limit order that fills at once or lapses; `checkIsFilled` recognises it by
  // `Ioc`.
  const t = { limit: { tif: isMarket ? ('Ioc' as const) : ('Gtc' as const) } }
  // The opening order stays first, since replies are matched to orders by index.
  return [{ a: assetId, b: isBuy, p, s: size, r: false, t }, ...buildTriggerOrders(order)]
}

export function buildCloseOrder({
  assetId,
  isBuy,
  size,
  limitPx,
  midPx,
  ...slippage
}: CloseRequest & Slippage): PerpsOrder {
  if (!limitPx && !midPx) {
    throw new KelvraLocalError('Either limitPx or midPx must be provided for order close')
  }
  // `limitPx` wins if both are given: 100 with a `midPx` of 101 sends 100 unchanged.
  const p = limitPx || calculateSlippagePrice({ markPrice: midPx ?? '', isBuy: !isBuy, ...slippage })
  // `Gtc` leaves an unfilled rest waiting, which `checkIsClosed` reports when no `limitPx` was
  // given.
  return { a: assetId, b: !isBuy, p, s: size, r: true, t: { limit: { tif: 'Gtc' } } }
}
