import type { EarnPortfolioItem } from '@shared/types/earn'

type Status = Pick<EarnPortfolioItem, 'status' | 'isOverflow'>

/** Servers may write the mark as a text. */
const checkOverflow = ({ isOverflow }: Status) => String(isOverflow) === 'true'

export const getBabylonPortfolioStatus = (item: Status): string =>
  checkOverflow(item) ? 'overflow' : item.status

/** What a position is marked with. Until a withdrawal is through, the position is active, too. */
export function getBabylonPortfolioTags(item: Status): string[] {
  const isOverflow = checkOverflow(item)
  switch (item.status) {
    case 'active':
      return [isOverflow ? 'overflow' : 'active']
    case 'withdraw_requested':
      return isOverflow ? ['withdraw_requested'] : ['active', 'withdraw_requested']
    case 'claimable':
    case 'claimed':
    case 'local_pending_activation':
      return [item.status]
    default:
      return []
  }
}
