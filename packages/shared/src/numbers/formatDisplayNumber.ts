/*
 * Turns a formatter's digits and facts into what is shown. The sign is taken off the digits first,
 * so that the currency can go between them, and then the parts are joined in a fixed order. The
 * result is one string, or a list of parts when there are many leading zeros.
 */
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { FormattedNumber } from './FormattedNumber'
import { getFigureSigns } from './figureLocale'

/** Stands for this many zeros, drawn small and lowered. */
type SubscriptPart = { value: number; type: 'sub' }
type DisplayNumber = string | (string | SubscriptPart)[]

/**
 * With four zeros 0.00001234 is written out; with five, 0.000001234 becomes 0.0₅1234.
 */
const mostZerosWritten = 4

/** Puts sign, currency, unit and symbol around the digits. Many leading zeros come as a count: 0.0₅1235. */
export function formatDisplayNumber({ formattedValue, meta }: FormattedNumber): DisplayNumber {
  if (meta.invalid) return formattedValue
  const { isZero = false, leadingZeros = 0 } = meta

  // The digits of a zero may have lost their minus, so the sign is then read from the value as it
  // was given.
  const isNegative = formattedValue.startsWith('-') || (isZero && String(meta.value).startsWith('-'))
  const body = isNegative && !isZero ? formattedValue.slice(1) : formattedValue
  let sign = isNegative && !isZero ? '-' : ''
  if (meta.showPlusMinusSigns) sign = isNegative ? '-' : '+'

  const hasManyZeros = leadingZeros > mostZerosWritten
  // The slice drops "0", the decimal sign and the counted zeros: with 5 zeros, 0.000001235 loses 7
  // characters and leaves 1235.
  const digits =
    hasManyZeros && !meta.keepLeadingZero
      ? [
          `0${getFigureSigns().decimal}0`,
          { value: leadingZeros, type: 'sub' } as const,
          body.slice(leadingZeros + 2),
        ]
      : [body]

  const parts = [
    meta.leading ?? '',
    meta.isCapped ? '>' : '',
    sign,
    meta.currency ?? '',
    ...digits,
    meta.unit ?? '',
    meta.symbol ?? '',
    meta.tokenSymbol ? ` ${cleanTokenSymbol(meta.tokenSymbol)}` : '',
  ].filter((part) => part !== '')
  // With keepLeadingZero a number with many zeros is still a list, though its digits are in one
  // piece.
  return hasManyZeros ? parts : parts.join('')
}
