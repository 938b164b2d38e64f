import BigNumber from 'bignumber.js'
import type { EarnPosition } from '../../chains/Earn'
import type { ListedProduct } from './findProducts'

/**
 * In the page's currency. What can still be claimed belongs to it: a position that is worth nothing isn't listed. Less than
 * a cent, which is left when all was taken back, counts as nothing.
 */
export const measurePosition = ({
  listed: { product, valueOf },
  position: { amount, earnedInDay, unpaid = new BigNumber(0), rewards },
}: {
  listed: ListedProduct
  position: EarnPosition
}): { total: BigNumber; earnings24h: BigNumber } => {
  const total = BigNumber.sum(
    valueOf(amount.plus(unpaid), product.token),
    ...rewards.map((reward) => valueOf(reward.amount, reward.token)),
  )
  return {
    total: amount.isZero() && total.lt(0.01) ? new BigNumber(0) : total,
    earnings24h: valueOf(earnedInDay, product.token),
  }
}
