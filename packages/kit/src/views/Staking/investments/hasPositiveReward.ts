/*
 * Tells whether amounts are above zero, and whether an investment has such a reward to claim.
 */
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EarnInvestmentDetail } from '@shared/types/earn'

/**
 * Zero and negative amounts give false.
 */
export const isTrue = (value: string | number | undefined): boolean => toDecimal(value).gt(0)

/** Something can be claimed at once. */
export const hasPositiveReward = ({ rewardNum = {} }: Pick<EarnInvestmentDetail, 'rewardNum'>): boolean =>
  Object.values(rewardNum).some(({ claimableNow }) => isTrue(claimableNow))
