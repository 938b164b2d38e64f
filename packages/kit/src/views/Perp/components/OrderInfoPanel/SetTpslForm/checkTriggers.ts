import type { PerpsSide } from '@shared/perps/positions'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { findTriggerProblem } from '../../TradingPanel/inputs/triggers'

type Triggers = {
  side: PerpsSide
  /** Missing where the whole position is meant. */
  amount?: string
  maxAmount: string
  /** As the exchange takes them, or empty. */
  tpTriggerPx: string
  slTriggerPx: string
  midPx?: string
}

/** What keeps a position's triggers from being sent, the first thing first. */
export function checkTriggers(triggers: Triggers): ETranslations | undefined {
  const { side, amount, maxAmount, tpTriggerPx, slTriggerPx, midPx: price } = triggers
  if (amount !== undefined) {
    // To the exchange, 0 is the whole position.
    if (!toDecimal(amount).gt(0)) return ETranslations.perp_tp_sl_error_enter
    if (toDecimal(amount).gt(maxAmount)) return ETranslations.perp_tp_sl_error_amount
  }
  if (!tpTriggerPx && !slTriggerPx) return ETranslations.perp_tp_sl_error_price
  return (
    findTriggerProblem({ kind: 'tp', side, triggerPx: tpTriggerPx, price }) ??
    findTriggerProblem({ kind: 'sl', side, triggerPx: slTriggerPx, price })
  )
}
