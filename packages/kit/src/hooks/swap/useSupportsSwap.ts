import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { usePromiseResult } from '../usePromiseResult'

/** By network: what was answered last. */
const answers = new Map<string, boolean>()

/**
 * Whether to offer swaps there: unless it is known that there are none. Nobody waits for the answer, which may never come:
 * the form itself lists what can be swapped. One that comes late takes the action away from the next look on, or it would
 * push those beside it from under the finger. Until then the action is off.
 */
export function useSupportsSwap(network: ServerNetwork | undefined): { isOffered: boolean; isOff: boolean } {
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
  const isOffered = useMemo(
    () => (networkId ? (answers.get(networkId) ?? true) : isServed),
    [networkId, isServed],
  )
  return { isOffered, isOff: result?.networkId === networkId && result?.isSupported === false }
}
