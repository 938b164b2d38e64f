/*
 * Adds up rewards in dollars and in fiat.
 */
import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { ReferralReward } from '@shared/types/referral'

type RewardSums = { usd: string; fiat: string }

/** With all digits. Without rewards there are no sums. */
export function sumRewards(rewards: readonly ReferralReward[] = []): Partial<RewardSums> {
  if (rewards.length === 0) return {}
  // '0.1' and '0.2' give '0.3', without the rounding errors of floating point; toFixed without an
  // argument also avoids exponents.
  const sum = (values: string[]) => BigNumber.sum(...values.map(toDecimal)).toFixed()
  return {
    usd: sum(rewards.map(({ usdValue }) => usdValue)),
    fiat: sum(rewards.map(({ fiatValue }) => fiatValue)),
  }
}
