import { ReferFriendsPage } from '../components'

export default function YourReferredWalletAddresses() {
  return <ReferFriendsPage title="YourReferredWalletAddresses">{null}</ReferFriendsPage>
}
