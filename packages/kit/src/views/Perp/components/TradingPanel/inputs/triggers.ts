import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { PerpsSide } from '@shared/perps/positions'
import { formatPriceToSignificantDigits } from '@shared/perps/prices'

export type TriggerKind = 'tp' | 'sl'
/** A price, or how far away from the current one. */
export type TriggerType = 'price' | 'percent'

/** A take-profit lies above the price of a long position, a stop-loss below; of a short one, the other way round. */
const liesAbove = (kind: TriggerKind, side: PerpsSide) => (kind === 'tp') === (side === 'long')

type TriggerEntry = {
  kind: TriggerKind
  side: PerpsSide
  type: TriggerType
  /** As it was typed. */
  value: string
  /** From which percentages count. */
  price?: string
  szDecimals: number
}

/**
 * The price as the exchange takes it; empty where nothing was entered, "0" where no price can be meant, and the entry
 * itself where it is no number.
 */
export function readTriggerPrice({ kind, side, type, value, price, szDecimals }: TriggerEntry): string {
  const typed = value.trim()
  if (!typed) return ''
  const number = toDecimal(typed)
  if (number.isNaN()) return typed
  const factor = number.times(liesAbove(kind, side) ? 1 : -1).div(100)
  const trigger = type === 'price' ? number : toDecimal(price).times(factor.plus(1))
  return trigger.gt(0) ? formatPriceToSignificantDigits(trigger, szDecimals) : '0'
}

const wrongSideTexts = {
  tp: { long: ETranslations.perp_invaild_tp_desc_1, short: ETranslations.perp_invaild_tp_desc_2 },
  sl: { long: ETranslations.perp_invaild_sl_desc_1, short: ETranslations.perp_invaild_sl_desc_2 },
}

/** What is wrong with a trigger price, which would close the position at once or never. */
export function findTriggerProblem({
  kind,
  side,
  triggerPx,
  price,
}: {
  kind: TriggerKind
  side: PerpsSide
  /** From `readTriggerPrice`. */
  triggerPx: string
  /** The current one. While it is unknown, the exchange decides. */
  price?: string
}): ETranslations | undefined {
  if (!triggerPx) return undefined
  const trigger = toDecimal(triggerPx)
  if (trigger.isNaN()) return ETranslations.send_amount_unclear
  if (!trigger.gt(0)) return ETranslations.perp_trigger_price_zero_msg
  const current = toDecimal(price)
  if (!current.gt(0)) return undefined
  const isRight = liesAbove(kind, side) ? trigger.gt(current) : trigger.lt(current)
  return isRight ? undefined : wrongSideTexts[kind][side]
}
