/*
 * Loads the accounts of the focused wallet from the background and loads them again when wallets
 * or accounts change. Route parameters take precedence over the slot's own selection when the
 * network and derive type are settled. The result carries the values it was loaded for, so that
 * rows can be read against them and a list for another wallet can be told apart.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useSelectedAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useAccountSelectorRoute } from './useAccountSelectorRoute'

/** The accounts of one wallet, in terms of the network that the page is for. */
export function useAccountListData({ walletId }: { walletId: string }) {
  const { num, linkNetwork, linkNetworkId, linkNetworkDeriveType, keepAllOtherAccounts } =
    useAccountSelectorRoute().params
  const { networkId, deriveType: ownDeriveType = 'default' } = useSelectedAccount({ num }).selectedAccount
  // An explicit linkNetworkId wins, then the slot's network if linkNetwork is set. With neither
  // this is undefined: the request is then tied to no network, and only selectedNetworkId falls
  // back to the slot's.
  const linkedNetworkId = linkNetworkId ?? (linkNetwork ? networkId : undefined)
  const deriveType = linkNetworkDeriveType ?? ownDeriveType

  const { result, isLoading, run } = usePromiseResult(
    async () => {
      const data = await backgroundApiProxy.serviceAccountSelector.buildAccountSelectorAccountsListData({
        focusedWallet: walletId,
        othersNetworkId: linkedNetworkId,
        linkedNetworkId,
        selectedNetworkId: linkedNetworkId ?? networkId,
        deriveType,
        keepAllOtherAccounts,
      })
      // The walletId is returned along with the data because the check below compares it with the
      // wallet that is focused now.
      return { ...data, walletId, linkedNetworkId, deriveType }
    },
    [walletId, linkedNetworkId, networkId, deriveType, keepAllOtherAccounts],
    { watchLoading: true, undefinedResultIfError: true },
  )
  const reload = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.WalletUpdate, reload)
  useAppEvent(EAppEventBusNames.AccountUpdate, reload)
  useAppEvent(EAppEventBusNames.AddDBAccountsToWallet, reload)

  // The list of the wallet before would take presses that are meant for this one.
  const data = result?.walletId === walletId ? result : undefined
  // A failure is a finished load without a result. It looks at result and not at data, so a list
  // left from another wallet isn't taken for an error, nor is the time before loading has started.
  return { data, hasFailed: !result && isLoading === false, reload }
}

export type AccountListData = NonNullable<ReturnType<typeof useAccountListData>['data']>
