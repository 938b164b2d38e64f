/*
 * Formats a number and flattens the result to one string, for places that can't draw a part
 * smaller and lowered. A count of zeros is written with Unicode's subscript digits instead.
 */
import type { FormatterOptions } from './FormattedNumber'
import { formatDisplayNumber } from './formatDisplayNumber'
import { NUMBER_FORMATTER, type NumberFormatterName } from './NUMBER_FORMATTER'

type Format = { formatter: NumberFormatterName; formatterOptions?: FormatterOptions }

/**
 * The subscript digits follow one another from U+2080 for 0, so 13 becomes ₁₃.
 */
const toSubscript = (count: number) =>
  String(count).replace(/\d/g, (digit) => String.fromCodePoint(0x2080 + Number(digit)))

/** A number as plain text, for messages and labels. */
export function numberFormat(value: string | number, { formatter, formatterOptions }: Format): string {
  const display = formatDisplayNumber(NUMBER_FORMATTER[formatter](value, formatterOptions))
  if (typeof display === 'string') return display
  return display.map((part) => (typeof part === 'string' ? part : toSubscript(part.value))).join('')
}
