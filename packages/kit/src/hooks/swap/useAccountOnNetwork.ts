import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { NetworkAccount } from '@shared/types/networkAccount'

type Found = { key: string; account?: NetworkAccount }

/** The chosen account as it is on a network. Without an address there, it can get one. */
export function useAccountOnNetwork(networkId: string | undefined) {
  const { activeAccount } = useActiveAccount({ num: 0 })
  const { indexedAccount, dbAccount, account: chosen, network, deriveType } = activeAccount
  const accountId = indexedAccount ? undefined : (dbAccount ?? chosen)?.id
  const chosenType = network?.id === networkId ? deriveType : undefined
  const key = networkId && [networkId, indexedAccount?.id ?? accountId, chosenType].join(' ')
  const { result, run } = usePromiseResult<Found | undefined>(
    async () => {
      if (!networkId || !key || (!accountId && !indexedAccount)) return undefined
      const { serviceAccount, serviceNetwork } = backgroundApiProxy
      const ownType =
        chosenType ?? (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
      const account = await serviceAccount
        .getNetworkAccount({
          accountId,
          indexedAccountId: indexedAccount?.id,
          networkId,
          deriveType: ownType,
        })
        .catch(() => undefined)
      return { key, account }
    },
    [key, indexedAccount],
    { checkIsFocused: false },
  )
  useAppEvent(EAppEventBusNames.NetworkDeriveTypeChanged, () => run())
  // The last answer may be about the network before, or another account: its address would pay for this one.
  const isKnown = result?.key === key
  return { activeAccount, account: isKnown ? result?.account : undefined, isKnown }
}
