import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '../usePromiseResult'

/** Whether the network's tokens can be swapped. Unknown is no. */
export function useSupportsSwap(networkId: string | undefined): boolean {
  const { result } = usePromiseResult(
    async () =>
      networkId
        ? await backgroundApiProxy.serviceSwap.checkSupportSwap({ networkId }).catch(() => undefined)
        : undefined,
    [networkId],
  )
  return result?.isSupportSwap ?? false
}
