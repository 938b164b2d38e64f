import { useEffect } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useAccountSelectorActions } from '../actions'
import { useAccountSelectorStorageReadyAtom, useSelectedAccount } from '../atoms'

/** Keeps what the slot's choice stands for up to date. */
export function useActiveAccountReload({ num }: { num: number }): void {
  const actions = useAccountSelectorActions()
  const [isStorageReady] = useAccountSelectorStorageReadyAtom()
  const { selectedAccount } = useSelectedAccount({ num })
  const reload = async () => {
    if (isStorageReady) await actions.current.reloadActiveAccount({ num })
  }

  useEffect(() => {
    if (isStorageReady) void actions.current.reloadActiveAccount({ num })
  }, [actions, isStorageReady, selectedAccount, num])

  useAppEvent(EAppEventBusNames.WalletUpdate, reload)
  useAppEvent(EAppEventBusNames.WalletClear, reload)
  useAppEvent(EAppEventBusNames.AccountUpdate, reload)
  useAppEvent(EAppEventBusNames.AddedCustomNetwork, reload)
  useAppEvent(EAppEventBusNames.AddDBAccountsToWallet, async ({ walletId }) => {
    if (walletId === selectedAccount.walletId) await reload()
  })
}
