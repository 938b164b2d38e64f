import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { usePromiseResult } from '../usePromiseResult'

/** By network: what was answered last. */
const answers = new Map<string, boolean>()

/**
 * Whether to offer swaps there: unless it is known that there are none. Nobody waits for the answer, which may never come:
 * the form itself lists what can be swapped. One that comes late counts from the next look on, or it would push the actions
 * beside this one from under the finger.
 */
export function useSupportsSwap(network: ServerNetwork | undefined): boolean {
  // The server knows nothing of networks that only a node of the user's answers for.
  const isServed = !network?.isCustomNetwork && network?.backendIndex !== false
  const networkId = isServed && !network?.isAllNetworks ? network?.id : undefined
  usePromiseResult(
    async () => {
      if (!networkId) return
      const answer = await backgroundApiProxy.serviceSwap.checkSupportSwap({ networkId })
      answers.set(networkId, answer?.isSupportSwap ?? false)
    },
    [networkId],
    { undefinedResultIfError: true, revalidateOnReconnect: true },
  )
  return useMemo(() => (networkId ? (answers.get(networkId) ?? true) : isServed), [networkId, isServed])
}
