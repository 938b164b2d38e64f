import { ReferFriendsPage } from '../components'

export default function InviteReward() {
  return <ReferFriendsPage title="InviteReward">{null}</ReferFriendsPage>
}
