/*
 * Turns a return in percent into signed text and a matching colour.
 */
import type { ColorValue } from '@components/index'
import { formatLocalNumber } from '@shared/numbers/formatLocalNumber'
import { toDecimal } from '@shared/numbers/toDecimal'

/** With its sign; what rounds to nothing has none. */
export function describeReturn(pnlPercent: string): { text: string; color: ColorValue } {
  // Rounded before the sign is looked at: -0.004 becomes zero and gets neither minus nor red,
  // while -12.345 stays negative.
  const percent = toDecimal(pnlPercent).decimalPlaces(2)
  const text = `${formatLocalNumber(percent.abs()).value}%`
  if (percent.gt(0)) return { text: `+${text}`, color: '$green11' }
  if (percent.lt(0)) return { text: `-${text}`, color: '$red11' }
  return { text, color: '$text' }
}
