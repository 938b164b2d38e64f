import { ReferFriendsPage } from '../components'

export default function HardwareSalesReward() {
  return <ReferFriendsPage title="HardwareSalesReward">{null}</ReferFriendsPage>
}
