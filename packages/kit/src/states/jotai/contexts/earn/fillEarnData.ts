/*
 * Joins two sets of earn data into one complete set and changes neither of them.
 */
import type { EarnData } from '@background/dbs/simple/entities/SimpleDbEntityEarn'

const isEmpty = (part: object) => Object.keys(part).length === 0

/** What was saved fills what is still empty: an answer that came meanwhile is newer. */
export function fillEarnData({
  data,
  saved,
}: {
  data: Required<EarnData>
  saved: Partial<EarnData>
}): Required<EarnData> {
  const { recommendedTokens, banners, refreshTrigger } = data
  // The two maps merge key by key, so a saved entry stays beside newer ones. A list comes whole
  // from one side, and a trigger of 0 counts as not set.
  return {
    earnAccount: { ...saved.earnAccount, ...data.earnAccount },
    availableAssetsByType: { ...saved.availableAssetsByType, ...data.availableAssetsByType },
    recommendedTokens: isEmpty(recommendedTokens) ? (saved.recommendedTokens ?? []) : recommendedTokens,
    banners: isEmpty(banners) ? (saved.banners ?? []) : banners,
    refreshTrigger: refreshTrigger || saved.refreshTrigger || 0,
  }
}
