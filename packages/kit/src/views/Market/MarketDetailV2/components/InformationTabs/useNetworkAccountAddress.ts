/*
 * Looks up the address that the active account has on a given network, by asking the account
 * service again whenever the account, derivation type or network changes.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'

/** Of the user's account on that network. Missing until it is known, or where it has none. */
export function useNetworkAccountAddress(networkId: string): { accountAddress?: string } {
  const { activeAccount } = useActiveAccount({ num: 0 })
  const { account, indexedAccount, deriveType = 'default' } = activeAccount
  // An indexed account goes first: accountId is then left out, so the service gets one of the two
  // ids, never both.
  const accountId = indexedAccount ? undefined : account?.id
  const indexedAccountId = indexedAccount?.id
  const { result } = usePromiseResult(async () => {
    // Without a network or either id there is nothing to ask for, and the service isn't called. A
    // lookup that fails ends the same way, as undefined.
    if (!networkId || !(accountId || indexedAccountId)) return undefined
    const found = await backgroundApiProxy.serviceAccount
      .getNetworkAccount({ accountId, indexedAccountId, networkId, deriveType })
      .catch(() => undefined)
    return found?.address
  }, [accountId, indexedAccountId, deriveType, networkId])
  return { accountAddress: result }
}
