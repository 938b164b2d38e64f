import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'

/** A share of a balance, cut to the token's decimals. Empty when there is nothing to share. */
export function calcPercentBalance({
  balance,
  percent,
  decimals,
}: {
  balance: string
  percent: number
  decimals?: number
}): string {
  const whole = toDecimal(balance)
  if (!whole.gt(0)) return ''
  if (percent === 100) return balance
  const share = whole.times(percent).div(100)
  return (decimals === undefined ? share : share.decimalPlaces(decimals, BigNumber.ROUND_DOWN)).toFixed()
}
