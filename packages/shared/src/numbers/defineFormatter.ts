import type { BigNumber } from 'bignumber.js'
import type { FormattedNumberMeta, FormatterOptions, NumberFormatter } from './FormattedNumber'
import { toDecimal } from './toDecimal'

type Format = (
  number: BigNumber,
  options: FormatterOptions,
) => { formattedValue: string } & Omit<FormattedNumberMeta, 'value'>

/** What all formatters share: text that is no number comes back as it is, and the options go to the display. */
export function defineFormatter(format: Format): NumberFormatter {
  return (value, options = {}) => {
    const number = toDecimal(value)
    if (number.isNaN()) return { formattedValue: String(value), meta: { value, invalid: true } }
    const { formattedValue, ...meta } = format(number, options)
    return { formattedValue, meta: { value, ...meta, ...options } }
  }
}
