/*
 * Draws one payout with the shared row; the given token replaces any that the item carries.
 */
import { PayoutRow } from '@kit/views/ReferFriends/rewards/payouts/PayoutRow'
import type { ReferralPayout } from '@shared/types/referral'
import type { TokenRecord } from '@shared/types/serverToken'

export const RewardItem = ({ item, token }: { item: ReferralPayout; token: TokenRecord }) => (
  <PayoutRow payout={{ ...item, token }} />
)
