import { ReferFriendsPage } from '../components'

export default function YourReferred() {
  return <ReferFriendsPage title="YourReferred">{null}</ReferFriendsPage>
}
