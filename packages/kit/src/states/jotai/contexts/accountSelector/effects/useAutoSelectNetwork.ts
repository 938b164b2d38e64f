/*
 * Once the stored selection is ready, passes the slot's available networks to the action that
 * picks one.
 */
import { useEffect } from 'react'
import { useAccountSelectorActions } from '../actions'
import { useAccountSelectorStorageReadyAtom, useSelectedAccount } from '../atoms'
import { useAccountSelectorAvailableNetworks } from '../useAccountSelectorAvailableNetworks'

/** Keeps the slot on a network that it may use. */
export function useAutoSelectNetwork({ num }: { num: number }): void {
  const actions = useAccountSelectorActions()
  const [isStorageReady] = useAccountSelectorStorageReadyAtom()
  const { networkId } = useSelectedAccount({ num }).selectedAccount
  const available = useAccountSelectorAvailableNetworks({ num })
  // `networkId` is not read inside; it is listed so that a change of network runs the check again.
  useEffect(() => {
    if (isStorageReady) void actions.current.autoSelectNetwork({ num, ...available })
  }, [actions, isStorageReady, networkId, available, num])
}
