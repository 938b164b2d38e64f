import { useCallback, useEffect, useRef } from 'react'
import { pageSecrets, type SecretHandle } from '@shared/routes'
import { useRouteIsFocused } from './useRouteIsFocused'

/** Hands a secret to the pages that this one opens, which lose it when this one is closed. */
export function useKeepSecret({
  isShown = false,
}: {
  /** They show it, for the passcode. Once the user has come back, the browser's way forward mustn't do so without. */
  isShown?: boolean
} = {}): (secret: string) => SecretHandle {
  const kept = useRef<SecretHandle>(undefined)
  const drop = useCallback(() => {
    if (kept.current) pageSecrets.drop(kept.current)
  }, [])
  const isInFront = useRouteIsFocused({ disableLockScreenCheck: true })
  useEffect(() => (isShown && isInFront ? drop() : undefined), [isShown, isInFront, drop])
  useEffect(() => drop, [drop])
  return useCallback(
    (secret) => {
      drop()
      kept.current = pageSecrets.keep(secret)
      return kept.current
    },
    [drop],
  )
}
