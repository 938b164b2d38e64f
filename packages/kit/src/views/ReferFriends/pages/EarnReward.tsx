/*
 * Hands the route's title and tab to the earn rewards, within the currency context.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalReferFriendsRoutes, ModalReferFriendsParamList } from '@shared/routes'
import { PerCurrency } from '@kit/components/PerCurrency/PerCurrency'
import { EarnRewardPageWrapper } from '../rewards/earn/EarnRewardPageWrapper'

/** What friends have brought by lending, staking and trading perpetuals. */
export default function EarnReward() {
  // The route may be opened without params; title and initialTab are then undefined.
  const { params } = useAppRoute<ModalReferFriendsParamList, EModalReferFriendsRoutes.EarnReward>()
  return (
    <PerCurrency>
      <EarnRewardPageWrapper title={params?.title} initialTab={params?.tab} />
    </PerCurrency>
  )
}
