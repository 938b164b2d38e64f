import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { PerCurrency } from '@kit/components/PerCurrency/PerCurrency'
import { HardwareSalesRewardPageWrapper } from '../rewards/hardware/HardwareSalesRewardPageWrapper'

/** What hardware that was bought with the member's codes has brought. */
export default function HardwareSalesReward() {
  return (
    <HomeAccountSelectorProviderMirror>
      <PerCurrency>
        <HardwareSalesRewardPageWrapper />
      </PerCurrency>
    </HomeAccountSelectorProviderMirror>
  )
}
