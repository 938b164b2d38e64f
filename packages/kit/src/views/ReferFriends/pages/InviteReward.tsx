/*
 * Puts the rewards dashboard inside the home account selector and the currency context, in that
 * order.
 */
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { PerCurrency } from '@kit/components/PerCurrency/PerCurrency'
import { InviteRewardPage } from '../dashboard/InviteRewardPage'

export default function InviteReward() {
  return (
    <HomeAccountSelectorProviderMirror>
      <PerCurrency>
        <InviteRewardPage />
      </PerCurrency>
    </HomeAccountSelectorProviderMirror>
  )
}
