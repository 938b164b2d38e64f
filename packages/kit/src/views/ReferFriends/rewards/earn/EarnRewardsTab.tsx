/*
 * Reads earn rewards twice for one filter, once for what is available and once for all, and hands
 * both lists to RecordsFrame. Each has its own pages, so they load, fail and continue
 * independently.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { RewardFilter } from '@shared/types/referral'
import { useRecordPages } from '../useRecordPages'
import { RecordsFrame } from './RecordsFrame'
import { refreshRecords } from './refreshRecords'
import { RewardAccountList } from './RewardAccountList'

/** For one filter: give it a key for each. */
export function EarnRewardsTab({ timeRange, inviteCode }: RewardFilter) {
  // Fixes the list and leaves the cursor open, which is the form useRecordPages gets. Without a
  // cursor the reading starts at the beginning.
  const read = (isAvailable: boolean) => (cursor?: string) =>
    backgroundApiProxy.serviceReferralCode.getEarnReward(cursor, isAvailable, timeRange, inviteCode)
  const available = useRecordPages(read(true))
  const total = useRecordPages(read(false))
  // Stays undefined until a first page exists, which RecordsFrame takes for a missing list.
  const renderList = ({ first, items, loadMore, hasMoreFailed }: typeof total) =>
    first && (
      <RewardAccountList accounts={items} loadMore={() => void loadMore()} hasMoreFailed={hasMoreFailed} />
    )
  // An undefined isLoading counts as loading, so no failure is shown before a read has begun.
  return (
    <RecordsFrame
      undistributed={available.first?.fiatValue}
      lists={{ available: renderList(available), total: renderList(total) }}
      isLoading={available.isLoading !== false || total.isLoading !== false}
      refresh={(isQuiet?: boolean) => refreshRecords({ available: available.run, total: total.run, isQuiet })}
    />
  )
}
