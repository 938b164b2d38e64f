import { ReferFriendsPage } from '../components'

export default function RewardDistributionHistory() {
  return <ReferFriendsPage title="RewardDistributionHistory">{null}</ReferFriendsPage>
}
