/*
 * Loads the account and network by their ids, then swaps the loading state, which offers a retry,
 * for the claim.
 */
import { useEffect } from 'react'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EnergyClaim } from './claim/EnergyClaim'
import { loadClaimant } from './claim/loadClaimant'

/** What the dialog holds. */
export function RewardCenterContent({
  accountId,
  networkId,
  onDialogClose,
}: {
  accountId: string
  networkId: string
  onDialogClose?: () => void
}) {
  const { result, isLoading, run } = usePromiseResult(
    () => loadClaimant({ accountId, networkId }),
    [accountId, networkId],
    { watchLoading: true },
  )
  // The callback is the effect's cleanup: it runs on unmount, but also when another function
  // replaces it, so pass a stable one.
  useEffect(() => onDialogClose, [onDialogClose])
  return result ? <EnergyClaim {...result} /> : <PageLoading isLoading={isLoading} onRetry={run} />
}
