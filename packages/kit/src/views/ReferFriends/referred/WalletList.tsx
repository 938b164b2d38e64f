/*
 * Reads the referred wallets through the background service and passes the answer on as props to
 * ReferredWalletList. Until there is a result, PageLoading gets the loading state and a way to run
 * the read again.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ReferredWalletList } from './ReferredWalletList'

export function WalletList() {
  const { result, isLoading, run } = usePromiseResult(
    () => backgroundApiProxy.serviceReferralCode.getEarnWalletHistory(),
    [],
    { watchLoading: true, revalidateOnReconnect: true },
  )
  return result ? <ReferredWalletList {...result} /> : <PageLoading isLoading={isLoading} onRetry={run} />
}
