import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalReferFriendsRoutes, ModalReferFriendsParamList } from '@shared/routes'
import { EarnRewardPageWrapper } from '../rewards/earn/EarnRewardPageWrapper'

/** What friends have brought by lending, staking and trading perpetuals. */
export default function EarnReward() {
  const { params } = useAppRoute<ModalReferFriendsParamList, EModalReferFriendsRoutes.EarnReward>()
  return <EarnRewardPageWrapper title={params?.title} initialTab={params?.tab} />
}
