/*
 * Loads the referral summary every minute and on focus or reconnection, and tells whether it is
 * current. A failed load makes `result` undefined, which marks the kept summary as outdated.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

const pollingInterval = 60_000

async function loadSummary() {
  const summaryInfo = await backgroundApiProxy.serviceReferralCode.getSummaryInfo()
  // The wrapper is truthy even around an empty answer, so that isn't taken for a failure.
  return { summaryInfo, loadedAt: Date.now() }
}

/** What the invitations have brought. When a newer answer fails to come, the last one stays. */
export function useInviteSummary() {
  const { result, isLoading, run } = usePromiseResult(loadSummary, [], {
    pollingInterval,
    revalidateOnFocus: true,
    revalidateOnReconnect: true,
    undefinedResultIfError: true,
    watchLoading: true,
  })
  const [last, setLast] = useState(result)
  // React allows a component to set its own state while rendering; the comparison keeps this from
  // repeating endlessly.
  if (result && result !== last) setLast(result)
  return { ...last, isOutdated: !result, isLoading, fetchSummaryInfo: run }
}
