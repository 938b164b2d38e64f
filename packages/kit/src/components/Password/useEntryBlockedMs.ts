import { useEffect, useReducer } from 'react'
import { usePasswordPersistAtom } from '@background/states/atoms'

/** How long nothing can be entered after too many wrong entries; counts down to 0. */
export function useEntryBlockedMs(): number {
  const [{ enablePasswordErrorProtection, passwordErrorProtectionTime }] = usePasswordPersistAtom()
  const [, renderAgain] = useReducer((count: number) => count + 1, 0)
  const blockedMs = enablePasswordErrorProtection ? Math.max(0, passwordErrorProtectionTime - Date.now()) : 0
  const isBlocked = blockedMs > 0
  useEffect(() => {
    if (!isBlocked) return undefined
    const timer = setInterval(renderAgain, 1000)
    return () => clearInterval(timer)
  }, [isBlocked])
  return blockedMs
}
