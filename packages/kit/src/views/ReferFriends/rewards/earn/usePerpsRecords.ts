/*
 * Reads the perps records of one filter twice, once narrowed to AVAILABLE and once without a
 * status, and hands both out with a shared loading flag and a single refresh.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { RewardFilter } from '@shared/types/referral'
import { refreshRecords } from './refreshRecords'

const options = { watchLoading: true, revalidateOnReconnect: true }

/** What friends' trades have brought. Each list is missing until its first answer, and outlives a failure. */
export function usePerpsRecords({ timeRange, inviteCode }: RewardFilter) {
  const read = (status?: 'AVAILABLE') =>
    backgroundApiProxy.serviceReferralCode.getPerpsRecords(timeRange, inviteCode, status)
  const available = usePromiseResult(() => read('AVAILABLE'), [timeRange, inviteCode], options)
  const total = usePromiseResult(() => read(), [timeRange, inviteCode], options)
  // Loading ends only when both flags are exactly false; a flag that is still undefined counts as
  // loading too.
  return {
    recordsAvailable: available.result,
    recordsTotal: total.result,
    isLoading: available.isLoading !== false || total.isLoading !== false,
    refresh: (isQuiet?: boolean) => refreshRecords({ available: available.run, total: total.run, isQuiet }),
  }
}
