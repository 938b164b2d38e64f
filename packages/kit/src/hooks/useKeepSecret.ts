import { useCallback, useEffect, useRef } from 'react'
import { pageSecrets, type SecretHandle } from '@shared/routes'

/** Hands a secret to the pages that this one opens, which lose it when this one is closed. */
export function useKeepSecret(): (secret: string) => SecretHandle {
  const kept = useRef<SecretHandle>(undefined)
  const drop = useCallback(() => {
    if (kept.current) pageSecrets.drop(kept.current)
  }, [])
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
