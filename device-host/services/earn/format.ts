/*
 * Writes amounts, values and rates as text, with figures in the locale that words carries. Token
 * amounts are cut, not rounded, so the text doesn't promise more than there is. formatTokens keeps
 * many digits, formatRoughly few; formatValue adds the currency's unit and falls back to that of
 * usd.
 */
import BigNumber from 'bignumber.js'
import { currencies } from '../currencies'
import { writeFigure } from '../writeFigure'
import type { Words } from './loadWords'

/** So many digits that one sees it grow. */
export const formatTokens = (amount: BigNumber, words: Words): string => {
  // The longer the whole part, the fewer decimals: 4003.72 rounds to 4004, four digits, which
  // leaves 6 decimals. From eight digits on it stays at 2.
  const digits = Math.max(2, 10 - amount.toFixed(0).length)
  return writeFigure(
    amount.gte(1)
      ? amount.decimalPlaces(digits, BigNumber.ROUND_DOWN)
      : amount.precision(6, BigNumber.ROUND_DOWN).decimalPlaces(12, BigNumber.ROUND_DOWN),
    words,
  )
}

export const formatRoughly = (amount: BigNumber, words: Words): string =>
  writeFigure(
    amount.gte(1)
      ? amount.decimalPlaces(amount.gte(100_000) ? 0 : 4, BigNumber.ROUND_DOWN)
      : amount.precision(4, BigNumber.ROUND_DOWN).decimalPlaces(8, BigNumber.ROUND_DOWN),
    words,
  )

/** In the currency in which the page shows values. */
export const formatValue = ({
  value,
  currency = '',
  words,
}: {
  value: BigNumber
  currency?: string
  words: Words
}): string => {
  const unit = (currencies[currency] ?? currencies.usd)?.unit ?? ''
  if (value.isZero() || value.gte(1)) return `${unit}${writeFigure(value, words, 2)}`
  const cut = value.precision(3, BigNumber.ROUND_DOWN).decimalPlaces(8, BigNumber.ROUND_DOWN)
  // A value below 0.00000001 is cut to zero, but must not look like nothing.
  if (cut.isZero()) return `< ${unit}${writeFigure(new BigNumber('0.00000001'), words)}`
  return `${unit}${writeFigure(cut, words, Math.max(2, cut.decimalPlaces() ?? 0))}`
}

export const formatRate = (rate: BigNumber, words: Words): string => `${writeFigure(rate, words, 2)}%`
