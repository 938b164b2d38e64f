/*
 * Turns a change into a percent text and a colour by its sign. What isn't a finite number gives a
 * subdued "--".
 */
import type { ColorToken } from '@components/index'
import { writeInField } from '@shared/numbers/readAmountText'
import { toDecimal } from '@shared/numbers/toDecimal'

type PriceChangeDisplay = { color: ColorToken; display: string }

/**
 * A minus and the point count too: 12.34567 is cut to 12.345, and -1.23456 to -1.234.
 */
const longest = 6

/** Decimals are cut to make it short, never digits before them. */
const shorten = (text: string): string =>
  text.slice(0, Math.max(longest, text.split('.')[0]?.length ?? 0)).replace(/\.$/, '')

export function formatPriceChangeDisplay(value: string | number | null | undefined): PriceChangeDisplay {
  const change = toDecimal(typeof value === 'string' ? value.trim() : value)
  if (!change.isFinite()) return { color: '$textSubdued', display: '--' }
  if (change.isZero()) return { color: '$text', display: '0%' }
  // A fall brings its minus along, so only a rise needs a sign added.
  const isRise = change.gt(0)
  return {
    color: isRise ? '$textSuccess' : '$textCritical',
    display: `${isRise ? '+' : ''}${writeInField(shorten(change.toFixed()))}%`,
  }
}
