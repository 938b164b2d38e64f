import { ReferFriendsPage } from '../components'

export default function ReferralLevel() {
  return <ReferFriendsPage title="ReferralLevel">{null}</ReferFriendsPage>
}
