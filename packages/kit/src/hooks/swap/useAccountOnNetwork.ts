import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import type { NetworkAccount } from '@shared/types/networkAccount'

type Found = { networkId: string; account?: NetworkAccount }

/** The chosen account as it is on a network. Without an address there, it can get one. */
export function useAccountOnNetwork(networkId: string | undefined) {
  const { activeAccount } = useActiveAccount({ num: 0 })
  const { indexedAccount, dbAccount, account: chosen, network, deriveType } = activeAccount
  const accountId = indexedAccount ? undefined : (dbAccount ?? chosen)?.id
  const { result } = usePromiseResult<Found | undefined>(
    async () => {
      if (!networkId || (!accountId && !indexedAccount)) return undefined
      const { serviceAccount, serviceNetwork } = backgroundApiProxy
      const ownType =
        network?.id === networkId
          ? deriveType
          : ((await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default')
      const account = await serviceAccount
        .getNetworkAccount({
          accountId,
          indexedAccountId: indexedAccount?.id,
          networkId,
          deriveType: ownType,
        })
        .catch(() => undefined)
      return { networkId, account }
    },
    [networkId, accountId, indexedAccount, network?.id, deriveType],
    { checkIsFocused: false },
  )
  // The last answer may be about the network before.
  const account = result?.networkId === networkId ? result?.account : undefined
  const isKnown = result?.networkId === networkId
  return { activeAccount, account, isKnown }
}
