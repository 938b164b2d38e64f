import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePercent } from '@shared/numbers/writePercent'

export type TokenWorth = { fdv: string; price: string }

/** How much of all that there is an amount is, in percent. Nothing where nobody knows how much there is. */
export function measureShare(amount: string, worth: TokenWorth | undefined): string | undefined {
  const [fdv, price] = [toDecimal(worth?.fdv), toDecimal(worth?.price)]
  if (!fdv.gt(0) || !price.gt(0)) return undefined
  const share = toDecimal(amount).div(fdv.div(price)).times(100)
  return share.isFinite() ? share.toFixed(2, BigNumber.ROUND_HALF_UP) : undefined
}

export const writeShare = (percentage: string | undefined): string =>
  percentage ? (percentage === '0.00' ? `<${writePercent('0.01')}` : writePercent(percentage)) : '-'
