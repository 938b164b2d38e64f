import BigNumber from 'bignumber.js'
import type { EarnPosition } from '../../chains/Earn'
import type { ListedProduct } from './findProducts'

/** In the page's currency. What can still be claimed belongs to it: a position that is worth nothing isn't listed. */
export const measurePosition = ({
  listed: { product, valueOf },
  position: { amount, earnedInDay, unpaid = new BigNumber(0), rewards },
}: {
  listed: ListedProduct
  position: EarnPosition
}): { total: BigNumber; earnings24h: BigNumber } => ({
  total: BigNumber.sum(
    valueOf(amount.plus(unpaid), product.token),
    ...rewards.map((reward) => valueOf(reward.amount, reward.token)),
  ),
  earnings24h: valueOf(earnedInDay, product.token),
})
