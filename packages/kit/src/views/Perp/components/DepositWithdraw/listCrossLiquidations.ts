import type { BigNumber } from 'bignumber.js'
import type { PerpsPosition } from '@kit/states/jotai/contexts/perps'
import { toDecimal } from '@shared/numbers/toDecimal'
import { findLiquidationAfter } from '../OrderInfoPanel/AdjustPositionMarginForm/findLiquidationAfter'

/** Missing where no price would close the position. */
type Liquidation = { coin: string; before?: BigNumber; after?: BigNumber }

/** Where the exchange would close each position that is held by the account's common money, once that is less. */
export function listCrossLiquidations({
  positions,
  summary: { crossAccountValue, crossMaintenanceMarginUsed },
  taken,
}: {
  positions: readonly PerpsPosition[]
  summary: { crossAccountValue: string; crossMaintenanceMarginUsed: string }
  taken: BigNumber
}): Liquidation[] {
  const free = toDecimal(crossAccountValue).minus(toDecimal(crossMaintenanceMarginUsed))
  return positions.flatMap(({ position }) => {
    const { coin, szi, leverage, positionValue, liquidationPx, maxLeverage } = position
    if (leverage.type !== 'cross') return []
    const value = toDecimal(positionValue)
    const before = liquidationPx === null ? undefined : toDecimal(liquidationPx)
    // All that the others don't need at least stands behind this one.
    const margin = free.plus(value.div(2 * maxLeverage))
    const held = { size: toDecimal(szi), value, margin, liquidationPrice: before, maxLeverage }
    const after = taken.isZero() ? before : findLiquidationAfter(held, taken.negated())
    return before || after ? [{ coin, before, after }] : []
  })
}
