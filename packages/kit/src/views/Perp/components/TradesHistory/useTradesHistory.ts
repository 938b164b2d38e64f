/*
 * Has the background load the fills whenever the active address changes, and reads them from a
 * shared atom instead of from the call's result.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePerpsActiveAccountAtom, usePerpsTradesHistoryDataAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

/** What the active account has traded, the newest first. The exchange's feed adds to it. */
export function useTradesHistory() {
  const [{ accountAddress }] = usePerpsActiveAccountAtom()
  const [history] = usePerpsTradesHistoryDataAtom()
  const { isLoading, run } = usePromiseResult(
    async () => {
      if (accountAddress) await backgroundApiProxy.serviceHyperliquid.loadTradesHistory(accountAddress)
    },
    [accountAddress],
    { watchLoading: true },
  )
  // After a switch the atom may still hold the former account's fills, which must not show under
  // the new one.
  const isOwn = history.isLoaded && history.accountAddress === accountAddress
  // An empty list means there is no account, undefined that its fills aren't there yet.
  const none = accountAddress === null ? [] : undefined
  return { trades: isOwn ? history.fills : none, isLoading, run }
}
