/*
 * Drops recent searches for accounts that are gone, judged by the account id a search holds or,
 * without one, by whether its address still has an owner.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { RecentSearchItem } from '@shared/types/universalSearch'

/** Recent searches that led to an own account which is gone. Those by an address don't name the account. */
export async function forgetSearches({
  backgroundApi: { serviceAccount, simpleDb },
  leftIds,
}: {
  backgroundApi: BackgroundApi
  leftIds: Set<string>
}): Promise<void> {
  const isGone = async ({ extra }: RecentSearchItem): Promise<boolean> => {
    const { accountId, isAccount, displayAddress, networkId } = extra
    if (typeof accountId === 'string') return !leftIds.has(accountId)
    if (!isAccount || typeof displayAddress !== 'string' || typeof networkId !== 'string') return false
    // A lookup that fails counts as no owner, so that search is dropped.
    const owners = await serviceAccount
      .getAccountNameFromAddress({ address: displayAddress, networkId })
      .catch(() => [])
    return owners.length === 0
  }
  await simpleDb.universalSearch.setRawData(async (current) => {
    if (!current) return undefined
    // `filter` can't await, so the answers are collected first and matched by index.
    const gone = await Promise.all(current.recentSearch.map(isGone))
    return { recentSearch: current.recentSearch.filter((_, index) => !gone[index]) }
  })
}
