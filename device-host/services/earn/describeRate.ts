/*
 * Works out the rates that the earn pages show: the main one as text, and the extra paid in
 * another token as a percentage.
 */
import BigNumber from 'bignumber.js'
import type { EarnRate } from '@shared/types/earn'
import type { EarnTerms } from '../../chains/Earn'
import type { ListedProduct } from './findProducts'
import { formatRate } from './format'

/** What comes on top in another token: percent a year of what all have there. */
export const measureExtra = ({
  listed: { product, valueOf },
  terms: { total, extra },
}: {
  listed: ListedProduct
  terms: EarnTerms
}): BigNumber => {
  const value = valueOf(total, product.token)
  // An extra worth 20 a year on deposits worth 1000 makes 2 percent. Nothing deposited gives 0 and
  // avoids a division by zero.
  return extra && value.gt(0) ? valueOf(extra.amount, extra.token).div(value).times(100) : new BigNumber(0)
}

export const describeRate = ({
  listed: { words },
  terms: { rate },
}: {
  listed: ListedProduct
  terms: EarnTerms
}): EarnRate => ({
  aprWithoutFee: rate.toFixed(2),
  aprInfo: { highlight: { text: `${formatRate(rate, words)} APR` } },
  rewardUnit: 'APR',
})
