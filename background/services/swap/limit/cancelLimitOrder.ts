import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { CancelLimitOrdersRequest } from '@shared/types/swapRequests'

/** Tells whether the provider takes them back. One that is being filled may be filled all the same. */
export async function cancelLimitOrder({
  backgroundApi,
  orderIds,
  ...request
}: Omit<CancelLimitOrdersRequest, 'orderIds'> & {
  backgroundApi: BackgroundApi
  orderIds: string[]
}): Promise<boolean> {
  try {
    const { success } = await backgroundApi.callServer('cancelLimitOrders', {
      ...request,
      orderIds: orderIds.join(','),
    })
    return success
  } catch {
    return false
  }
}
