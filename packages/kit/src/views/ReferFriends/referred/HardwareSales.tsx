/*
 * Loads the history of hardware sales rewards and hands it to the order list.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { OrderList } from './OrderList'

export function HardwareSales() {
  const { result, isLoading, run } = usePromiseResult(
    () => backgroundApiProxy.serviceReferralCode.getHardwareSalesRewardHistory(),
    [],
    { watchLoading: true, revalidateOnReconnect: true },
  )
  // The result is an object, so a history without orders still reaches OrderList.
  return result ? <OrderList {...result} /> : <PageLoading isLoading={isLoading} onRetry={run} />
}
