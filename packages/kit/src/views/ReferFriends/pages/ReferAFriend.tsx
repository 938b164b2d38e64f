import { ReferFriendsPage } from '../components'

export default function ReferAFriend() {
  return <ReferFriendsPage title="ReferAFriend">{null}</ReferFriendsPage>
}
