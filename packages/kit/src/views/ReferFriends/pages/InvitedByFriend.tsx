import { ReferFriendsPage } from '../components'

export default function InvitedByFriend() {
  return <ReferFriendsPage title="InvitedByFriend">{null}</ReferFriendsPage>
}
