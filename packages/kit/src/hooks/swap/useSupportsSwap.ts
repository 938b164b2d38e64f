import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '../usePromiseResult'

/** By network: what was answered last is shown at once. */
const answers = new Map<string, boolean>()

/**
 * Whether the network's tokens can be swapped. Missing while nobody has answered: what is drawn meanwhile keeps the place,
 * so that the actions beside it stay under the finger.
 */
export function useSupportsSwap(networkId: string | undefined): boolean | undefined {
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
  if (!networkId) return undefined
  return result?.networkId === networkId ? result.isSupported : answers.get(networkId)
}
