/*
 * Loads the account that an order is made with: the one given by id, or else the one that
 * findPayer picks for the network from the home account. It loads again when the network, the id
 * or the home account changes.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { findPayer } from '@kit/hooks/scanQrCode/findPayer'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** Whose coins an order is about. Null where the user has no account on the network. */
export function useOrderAccount({
  networkId,
  accountId: givenId,
}: {
  networkId: string
  accountId?: string
}) {
  const { account: homeAccount } = useActiveAccount({ num: 0 }).activeAccount
  return usePromiseResult<NetworkAccount | null>(
    async () => {
      const { serviceAccount, serviceNetwork } = backgroundApiProxy
      const find = async () => {
        const network = await serviceNetwork.getNetwork({ networkId })
        return homeAccount && findPayer({ account: homeAccount, network })
      }
      // A given id wins, and the network isn't even fetched then. Without one and without a home
      // account, no id is found, and the result is null.
      const accountId = givenId ?? (await find())
      return accountId ? serviceAccount.getAccount({ accountId, networkId }) : null
    },
    [networkId, givenId, homeAccount],
    { watchLoading: true },
  )
}
