/*
 * Gives a fixed fee schedule built from the engine's two rates, without tiers, discounts or
 * volumes.
 */
import type { UserFeesResponse } from '@nktkas/hyperliquid/api/info'
import { makerFee, takerFee } from '../engine/PerpsEngine'

/** The same for everybody, however much they trade. */
export function describeFees(): UserFeesResponse {
  // Cross is the rate for taking and add the one for making, so the order of this pair matters.
  // The answer holds them as strings.
  const [cross, add] = [takerFee, makerFee].map(String)
  const spot = { spotCross: '0.0', spotAdd: '0.0' }
  return {
    dailyUserVlm: [],
    feeSchedule: {
      cross,
      add,
      ...spot,
      tiers: { vip: [], mm: [] },
      referralDiscount: '0.0',
      stakingDiscountTiers: [],
    },
    userCrossRate: cross,
    userAddRate: add,
    userSpotCrossRate: '0.0',
    userSpotAddRate: '0.0',
    activeReferralDiscount: '0.0',
    trial: null,
    feeTrialEscrow: '0.0',
    nextTrialAvailableTimestamp: null,
    stakingLink: null,
    activeStakingDiscount: { bpsOfMaxSupply: '0.0', discount: '0.0' },
  }
}
