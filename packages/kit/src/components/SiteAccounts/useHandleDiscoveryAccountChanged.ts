/*
 * Watches one slot of the account selector and turns changes into delayed calls of the handler. A
 * key made of ids tells when something has changed, while the report itself reads the state of the
 * latest render.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { useActiveAccount, useSelectedAccount } from '@kit/states/jotai/contexts/accountSelector'
import type { HandleAccountChanged } from './slotAccount'

const reportDelayMs = 200

/** Reports a slot's account shortly after mounting and after each change, always with the newest choice. */
export function useHandleDiscoveryAccountChanged({
  num,
  handleAccountChanged,
}: {
  num: number
  handleAccountChanged?: HandleAccountChanged
}): void {
  const { activeAccount } = useActiveAccount({ num })
  const { selectedAccount } = useSelectedAccount({ num })
  const { account, wallet, indexedAccount, dbAccount, network } = activeAccount
  // Only these parts trigger a report. A change of the derive type alone, with the same address
  // and ids, doesn't.
  const changeKey = [
    account?.address,
    wallet?.id,
    account?.id,
    indexedAccount?.id,
    dbAccount?.id,
    network?.id,
  ]
    .map((part) => part ?? '')
    .join('-')

  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const report = useEffectEvent(() => {
    timer.current = undefined
    handleAccountChanged?.({ activeAccount, selectedAccount }, num)
  })
  useEffect(() => {
    // A running timer is kept, not restarted: changes at 0 and 150 ms give one report at 200 ms,
    // with the second choice.
    timer.current ??= setTimeout(() => report(), reportDelayMs)
  }, [changeKey])
  useEffect(
    () => () => {
      clearTimeout(timer.current)
      // If effects run again on the same ref, as in Strict Mode, a stale id would keep a new timer
      // from starting.
      timer.current = undefined
    },
    [],
  )
}
