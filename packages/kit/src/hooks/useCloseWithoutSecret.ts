import { useEffect, useEffectEvent } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ERootRoutes, pageSecrets, type SecretHandle } from '@shared/routes'

/** The browser's way forward brings pages back that have had their time. Without their secret they are of no use. */
export function useCloseWithoutSecret(handle: SecretHandle | undefined): void {
  const navigation = useAppNavigation()
  const check = useEffectEvent(() => {
    if (handle && pageSecrets.read(handle) === undefined) {
      navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
    }
  })
  useEffect(() => check(), [])
}
