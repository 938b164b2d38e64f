/*
 * Provides the account selector of the reward center scene, with number 0 enabled, the one that
 * RewardCenterDetails reads and lets the user change.
 */
import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { RewardCenterDetails } from '../RewardCenterDetails'

export default function RewardCenter() {
  return (
    <AccountSelectorProviderMirror
      config={{ sceneName: EAccountSelectorSceneName.rewardCenter }}
      enabledNum={[0]}
    >
      <RewardCenterDetails />
    </AccountSelectorProviderMirror>
  )
}
