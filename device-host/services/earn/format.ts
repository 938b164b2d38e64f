import BigNumber from 'bignumber.js'
import { currencies } from '../currencies'

const grouped = { groupSize: 3, groupSeparator: ',', decimalSeparator: '.' }

/** So many digits that one sees it grow. */
export const formatTokens = (amount: BigNumber): string => {
  const rounded = amount.gte(1)
    ? amount.decimalPlaces(6, BigNumber.ROUND_DOWN)
    : amount.precision(6, BigNumber.ROUND_DOWN).decimalPlaces(12, BigNumber.ROUND_DOWN)
  return rounded.toFormat(grouped)
}

/** In the currency in which the page shows values. */
export const formatValue = ({ value, currency = '' }: { value: BigNumber; currency?: string }): string => {
  const unit = (currencies[currency] ?? currencies.usd)?.unit ?? ''
  if (value.isZero()) return `${unit}0`
  if (value.gte(1)) return `${unit}${value.toFormat(2, BigNumber.ROUND_DOWN, grouped)}`
  const text = value.precision(3, BigNumber.ROUND_DOWN).decimalPlaces(8, BigNumber.ROUND_DOWN).toFixed()
  return text === '0' ? `< ${unit}0.00000001` : `${unit}${text}`
}

export const formatRate = (rate: BigNumber): string => `${rate.toFixed(2)}%`

/** In whole sentences of the page: "2 minutes". */
export const formatDuration = (seconds: number): string => {
  const count = (amount: number, unit: string) => `${amount} ${unit}${amount === 1 ? '' : 's'}`
  if (seconds < 60) return count(Math.ceil(seconds), 'second')
  const minutes = Math.floor(seconds / 60)
  const rest = Math.ceil(seconds % 60)
  return rest === 0 ? count(minutes, 'minute') : `${count(minutes, 'minute')} ${count(rest, 'second')}`
}
