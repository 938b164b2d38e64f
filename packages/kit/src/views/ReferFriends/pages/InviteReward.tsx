import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { InviteRewardPage } from '../dashboard/InviteRewardPage'

export default function InviteReward() {
  return (
    <HomeAccountSelectorProviderMirror>
      <InviteRewardPage />
    </HomeAccountSelectorProviderMirror>
  )
}
