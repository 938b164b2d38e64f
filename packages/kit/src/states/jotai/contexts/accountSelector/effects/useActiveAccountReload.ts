/*
 * Resolves the slot's choice again whenever the choice changes, and when wallets, accounts or
 * custom networks do. Nothing runs until the stored choices are loaded.
 */
import { useEffect } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useAccountSelectorActions } from '../actions'
import {
  useAccountSelectorStorageFailedAtom,
  useAccountSelectorStorageReadyAtom,
  useSelectedAccount,
} from '../atoms'

/** Keeps what the slot's choice stands for up to date. */
export function useActiveAccountReload({ num }: { num: number }): void {
  const actions = useAccountSelectorActions()
  const [isStorageReady] = useAccountSelectorStorageReadyAtom()
  const [isFailed] = useAccountSelectorStorageFailedAtom()
  const { selectedAccount } = useSelectedAccount({ num })
  // Unlike the effect below, this ignores an earlier failure, so an event can bring the slot back:
  // a reload that succeeds clears the flag.
  const reload = async () => {
    if (isStorageReady) await actions.current.reloadActiveAccount({ num })
  }

  // The choice is compared by reference, so each replaced choice causes a reload.
  useEffect(() => {
    // After a failure the user says when to try again.
    if (isStorageReady && !isFailed) void actions.current.reloadActiveAccount({ num })
  }, [actions, isStorageReady, isFailed, selectedAccount, num])

  useAppEvent(EAppEventBusNames.WalletUpdate, reload)
  useAppEvent(EAppEventBusNames.WalletClear, reload)
  useAppEvent(EAppEventBusNames.AccountUpdate, reload)
  useAppEvent(EAppEventBusNames.AddedCustomNetwork, reload)
  // Accounts added to another wallet don't affect this slot.
  useAppEvent(EAppEventBusNames.AddDBAccountsToWallet, async ({ walletId }) => {
    if (walletId === selectedAccount.walletId) await reload()
  })
}
