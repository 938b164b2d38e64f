import { ReferFriendsPage } from '../components'

export default function EarnReward() {
  return <ReferFriendsPage title="EarnReward">{null}</ReferFriendsPage>
}
