/*
 * Pairs each position with its market and its mid price and makes either a close request or an
 * entry in the list of coins left open, so that no position vanishes unnoticed. It only plans:
 * sending is up to the caller.
 */
import type { CloseRequest } from '@background/services/perps/buildOrders'
import { toDecimal } from '@shared/numbers/toDecimal'
import { formatPriceToSignificantDigits } from '@shared/perps/prices'
import type { PerpsPosition } from './atoms'

export type ClosingType = 'market' | 'limit'

/** The orders that close whole positions. Of `openCoins` there is no price, so they stay open. */
export function planClosing({
  positions,
  type,
  markets,
  mids,
}: {
  positions: readonly PerpsPosition[]
  type: ClosingType
  markets: readonly { name: string; assetId: number; szDecimals: number }[]
  mids: Record<string, string | undefined>
}): { orders: CloseRequest[]; openCoins: string[] } {
  const plans = positions.map(({ position: { coin, szi } }) => {
    const market = markets.find(({ name }) => name === coin)
    const midPx = mids[coin]
    // A missing, empty or zero price ends here, before any price is formatted.
    if (!market || !midPx || !toDecimal(midPx).gt(0)) return { coin }
    const size = toDecimal(szi)
    const price =
      type === 'limit' ? { limitPx: formatPriceToSignificantDigits(midPx, market.szDecimals) } : { midPx }
    // The size goes without its sign: an `szi` of "-1.5" gives "1.5".
    const order = { assetId: market.assetId, isBuy: size.gte(0), size: size.abs().toFixed(), ...price }
    return { coin, order }
  })
  return {
    orders: plans.flatMap(({ order }) => order ?? []),
    openCoins: plans.flatMap(({ coin, order }) => (order ? [] : coin)),
  }
}
