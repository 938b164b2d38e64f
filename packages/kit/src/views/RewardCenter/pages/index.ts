/*
 * Maps the reward center route to its page, loaded through a dynamic import, and to its path,
 * matched exactly.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalRewardCenterRoutes, type ModalRewardCenterParamList } from '@shared/routes'

export const rewardCenterPages = {
  [EModalRewardCenterRoutes.RewardCenter]: page(() => import('./RewardCenter'), {
    rewrite: '/reward-center',
    exact: true,
  }),
} satisfies PageTable<ModalRewardCenterParamList>
