import { ReferFriendsPage } from '../components'

export default function EditAddress() {
  return <ReferFriendsPage title="EditAddress">{null}</ReferFriendsPage>
}
