/*
 * Reads the sales part by part and their total separately for one filter, then hands both to the
 * list.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { RewardFilter } from '@shared/types/referral'
import { useRecordPages } from '../useRecordPages'
import { HardwareRewardList } from './HardwareRewardList'

const { serviceReferralCode } = backgroundApiProxy

/** For one filter: give it a key for each. */
export function HardwareRewards({ timeRange, inviteCode }: RewardFilter) {
  const pages = useRecordPages((cursor) =>
    serviceReferralCode.getHardwareSales(cursor, timeRange, inviteCode),
  )
  // The empty dependency list means that a new filter alone reads nothing again; the remount
  // through the key does.
  const { result, isLoading } = usePromiseResult(
    () => serviceReferralCode.getHardwareCumulativeRewards(inviteCode, timeRange),
    [],
    { watchLoading: true, revalidateOnReconnect: true },
  )
  // Loading that ended without a result becomes null; before that the total stays undefined.
  const isFailed = !result && isLoading === false
  return <HardwareRewardList pages={pages} total={isFailed ? null : result?.fiatValue} />
}
