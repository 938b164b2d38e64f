/*
 * Sets the payout history inside the providers it is given here: the home account selector
 * outside, the currency context within.
 */
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { PerCurrency } from '@kit/components/PerCurrency/PerCurrency'
import { RewardDistributionHistoryPageWrapper } from '../rewards/payouts/RewardDistributionHistoryPageWrapper'

/** The rewards that were paid to the member. */
export default function RewardDistributionHistory() {
  return (
    <HomeAccountSelectorProviderMirror>
      <PerCurrency>
        <RewardDistributionHistoryPageWrapper />
      </PerCurrency>
    </HomeAccountSelectorProviderMirror>
  )
}
