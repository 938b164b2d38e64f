/*
 * Types the older provider record as bare values, which a page has to word and format itself.
 * Every outer field is optional, so even an empty object fits, but a `provider` must have its
 * name.
 */
import type { EarnNetworkRecord, EarnQuestion } from '@shared/types/earn'
import type { EarnToken } from '@shared/types/earnText'

/** What the older provider records tell. Amounts are decimal texts, times are in seconds. */
export type StakeProtocolDetails = {
  provider?: {
    /** In lower case. */
    name: string
    logoURI?: string
    aprWithoutFee?: string
    rewardUnit?: string
    receiptToken?: string
    earnPoints?: boolean
    stakingTime?: number
    nextLaunchLeft?: string
    joinRequirement?: string
    website?: string
    /** Of the vault. */
    url?: string
    vaultManager?: string
    vaultManagerName?: string
    vaultName?: string
    totalStaked?: string
    totalStakedFiatValue?: string
    liquidity?: string
    minStakeAmount?: string
    maxStakeAmount?: string
    stakingCap?: string
    poolFee?: string
    hasRiskControl?: boolean
  }
  token?: EarnToken
  network?: EarnNetworkRecord
  earnings24h?: string
  totalRewardAmount?: string
  rewardToken?: string
  /**
   * Fourteen days are 1209600 here, in seconds, whereas `pendingInactivePeriod` would say 14.
   */
  unstakingPeriod?: number

  active?: string
  pendingInactive?: string
  /** In days. */
  pendingInactivePeriod?: number
  claimable?: string
  rewardNum?: Record<string, { claimableNow: string; claimableNext: string }>
  /**
   * A key that isn't there reads as undefined at run time, though the type names a token.
   */
  rewardAssets?: Record<string, EarnToken>
  updateFrequency?: string
  alerts?: string[]
  risks?: EarnQuestion[]
  questions?: EarnQuestion[]
}
