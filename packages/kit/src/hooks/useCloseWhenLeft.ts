import { useEffect, useEffectEvent } from 'react'
import { usePasswordPersistAtom } from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { platform } from '@platform/index'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ERootRoutes } from '@shared/routes'

const mostMs = getTimeDurationMs({ minute: 5 })

/**
 * For pages that take a secret. Nothing locks before there is a passcode: whoever picked up the phone later could read
 * what was entered, or set a passcode of their own for it.
 */
export function useCloseWhenLeft(): void {
  const navigation = useAppNavigation()
  const [{ isPasswordSet }] = usePasswordPersistAtom()
  const close = useEffectEvent(() => navigation.navigate(ERootRoutes.Main, undefined, { pop: true }))
  useEffect(() => {
    if (isPasswordSet) return undefined
    let leftAt = Infinity
    return platform.appState.subscribe((state) => {
      if (state === 'background') leftAt = Date.now()
      if (state === 'active' && Date.now() - leftAt >= mostMs) close()
    })
  }, [isPasswordSet])
}
