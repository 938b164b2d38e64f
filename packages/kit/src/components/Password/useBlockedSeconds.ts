import { useSyncExternalStore } from 'react'
import { usePasswordPersistAtom } from '@background/states/atoms'

function tickEachSecond(tick: () => void) {
  const timer = setInterval(tick, 1000)
  return () => clearInterval(timer)
}

/** How long nothing can be entered after too many wrong entries; counts down to 0. */
export function useBlockedSeconds(): number {
  const [{ enablePasswordErrorProtection, passwordErrorProtectionTime }] = usePasswordPersistAtom()
  return useSyncExternalStore(tickEachSecond, () =>
    enablePasswordErrorProtection
      ? Math.max(0, Math.ceil((passwordErrorProtectionTime - Date.now()) / 1000))
      : 0,
  )
}
