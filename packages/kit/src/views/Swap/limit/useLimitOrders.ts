import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'

/** The chosen account's limit orders, which are followed from then on as long as one is open. */
export function useLimitOrders() {
  const { activeAccount } = useActiveAccount({ num: 0 })
  const { ready, indexedAccount, dbAccount, account } = activeAccount
  const indexedAccountId = indexedAccount?.id
  const otherAccountId = indexedAccountId ? undefined : (dbAccount ?? account)?.id
  const [{ swapLimitOrders, swapLimitOrdersFailed = false }] = useInAppNotificationAtom()
  const owner = indexedAccountId ?? otherAccountId
  const { result: knownOwner, run } = usePromiseResult(
    async () => {
      if (!ready || !owner) return undefined
      await backgroundApiProxy.serviceSwap.swapLimitOrdersFetchLoop(indexedAccountId, otherAccountId)
      return owner
    },
    [ready, owner, indexedAccountId, otherAccountId],
    // Another device may have placed some meanwhile.
    { revalidateOnFocus: true },
  )
  return {
    orders: swapLimitOrders,
    /** Nothing is known of this account yet. */
    isLoading: !ready || knownOwner !== owner,
    indexedAccountId,
    otherAccountId,
    hasFailed: swapLimitOrdersFailed,
    retry: run,
  }
}
