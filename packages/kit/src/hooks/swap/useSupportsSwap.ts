import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { usePromiseResult } from '../usePromiseResult'

/** By network: what was answered last counts at once. */
const answers = new Map<string, boolean>()

/**
 * Whether to offer swaps there: unless it is known that there are none. Nobody waits for the answer, which may never come:
 * the form itself lists what can be swapped.
 */
export function useSupportsSwap(network: ServerNetwork | undefined): boolean {
  // The server knows nothing of networks that only a node of the user's answers for.
  const isServed = !network?.isCustomNetwork && network?.backendIndex !== false
  const networkId = isServed && !network?.isAllNetworks ? network?.id : undefined
  const { result } = usePromiseResult(
    async () => {
      if (!networkId) return undefined
      const answer = await backgroundApiProxy.serviceSwap.checkSupportSwap({ networkId })
      const isSupported = answer?.isSupportSwap ?? false
      answers.set(networkId, isSupported)
      return { networkId, isSupported }
    },
    [networkId],
    { undefinedResultIfError: true, revalidateOnReconnect: true },
  )
  if (!networkId) return isServed
  return (result?.networkId === networkId ? result.isSupported : answers.get(networkId)) ?? true
}
