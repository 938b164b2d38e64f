import BigNumber from 'bignumber.js'
import { currencies } from '../currencies'
import type { Words } from './loadWords'

const group = ({ groupSeparator }: Words) => ({ groupSize: 3, groupSeparator, decimalSeparator: '.' })

/** So many digits that one sees it grow. */
export const formatTokens = (amount: BigNumber, words: Words): string => {
  const digits = Math.max(2, 10 - amount.toFixed(0).length)
  return (
    amount.gte(1)
      ? amount.decimalPlaces(digits, BigNumber.ROUND_DOWN)
      : amount.precision(6, BigNumber.ROUND_DOWN).decimalPlaces(12, BigNumber.ROUND_DOWN)
  ).toFormat(group(words))
}

export const formatRoughly = (amount: BigNumber, words: Words): string =>
  (amount.gte(1)
    ? amount.decimalPlaces(amount.gte(100_000) ? 0 : 4, BigNumber.ROUND_DOWN)
    : amount.precision(4, BigNumber.ROUND_DOWN).decimalPlaces(8, BigNumber.ROUND_DOWN)
  ).toFormat(group(words))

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
  if (value.isZero()) return `${unit}0.00`
  if (value.gte(1)) return `${unit}${value.toFormat(2, BigNumber.ROUND_HALF_UP, group(words))}`
  const cut = value.precision(3, BigNumber.ROUND_DOWN).decimalPlaces(8, BigNumber.ROUND_DOWN)
  return cut.isZero() ? `< ${unit}0.00000001` : `${unit}${cut.toFixed(Math.max(2, cut.decimalPlaces() ?? 0))}`
}

export const formatRate = (rate: BigNumber): string => `${rate.toFixed(2)}%`
