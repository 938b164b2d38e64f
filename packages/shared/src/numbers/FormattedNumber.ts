import type { ENumberUnit } from './ENumberUnit'

export type FormatterOptions = {
  /** Stands before the number, such as "$". */
  currency?: string
  /** Stands after the number. */
  tokenSymbol?: string
  /** Also mark values that aren't negative, with "+". */
  showPlusMinusSigns?: boolean
  /** Write all zeros of a very small number instead of counting them in a subscript. */
  keepLeadingZero?: boolean
  /** Market caps: show no more than 999T. */
  capAtMaxT?: boolean
  disableThousandSeparator?: boolean
}

export type FormattedNumberMeta = FormatterOptions & {
  /** As it was given. */
  value: string | number
  /** It isn't a number, and is shown as it is. */
  invalid?: boolean
  isZero?: boolean
  /** Zeros between the decimal point and the first other digit. */
  leadingZeros?: number
  /** The digits are the value divided by this. */
  unit?: ENumberUnit
  /** "%" of a percentage. */
  symbol?: string
  /** "< " before a value that is too small to show. */
  leading?: string
  /** The value lies beyond what is shown. */
  isCapped?: boolean
  roundValue?: string
  decimalSymbol?: string
}

/** Digits, with the facts that `formatDisplayNumber` puts around them. */
export type FormattedNumber = { formattedValue: string; meta: FormattedNumberMeta }

export type NumberFormatter = (value: string | number, options?: FormatterOptions) => FormattedNumber
