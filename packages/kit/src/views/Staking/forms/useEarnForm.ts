import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useEarnAtom } from '@kit/states/jotai/contexts/earn'
import type { EarnProductParams } from '@shared/routes'
import type { EarnManagePage, EarnProductQuery } from '@shared/types/earn'

/** A product, the account that uses it, and what that account can do there now. */
export type EarnForm = {
  product: EarnProductQuery
  account: { accountId: string; accountAddress: string }
  page: EarnManagePage
}

/** What a form shows; null where the account has no address on the network. */
export function useEarnForm({
  accountId,
  indexedAccountId,
  networkId,
  symbol,
  provider,
  vault,
}: EarnProductParams) {
  const [{ refreshTrigger }] = useEarnAtom()
  return usePromiseResult(
    async (): Promise<EarnForm | null> => {
      const { serviceStaking } = backgroundApiProxy
      const owner = { accountId, indexedAccountId, networkId, btcOnlyTaproot: true }
      const earnAccount = await serviceStaking.getEarnAccount(owner)
      if (!earnAccount) return null
      const { accountAddress, account } = earnAccount
      const query = {
        networkId,
        symbol,
        provider,
        vault,
        accountId: earnAccount.accountId,
        accountAddress,
        publicKey: account.pub,
      }
      const page = await serviceStaking.getManagePage(query)
      // Links have no room for it.
      const product = { networkId, symbol, provider, vault: vault ?? page.vault }
      return { product, account: { accountId: earnAccount.accountId, accountAddress }, page }
    },
    [accountId, indexedAccountId, networkId, symbol, provider, vault, refreshTrigger],
    { watchLoading: true, revalidateOnFocus: true, revalidateOnReconnect: true, pollingInterval: 15_000 },
  )
}
