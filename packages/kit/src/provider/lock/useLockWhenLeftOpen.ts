import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppIsLockedAtom, usePasswordPersistAtom } from '@background/states/atoms'
import { platform } from '@platform/index'
import { AppStateSignal } from './AppStateSignal'
import { noteActivity } from './noteActivity'

/** The browser tells of a press for five seconds. */
const pauseMs = 4000

/** Who reads presses nothing. */
const movements = ['pointermove', 'wheel']

/** A phone's screen goes dark by itself. A computer's window stays in sight when its user walks away. */
export function useLockWhenLeftOpen(): void {
  const [{ isPasswordSet }] = usePasswordPersistAtom()
  const [isLocked] = useAppIsLockedAtom()
  const isOpen = isPasswordSet && !isLocked
  useEffect(() => {
    if (!isOpen) return undefined
    const { servicePassword } = backgroundApiProxy
    let hasMoved = false
    const noteMovement = () => {
      hasMoved = true
    }
    const look = () => {
      // Presses within a site's frame aren't heard here.
      const isUsed = hasMoved || navigator.userActivation?.isActive
      hasMoved = false
      if (isUsed) void noteActivity()
      else if (platform.appState.current() === 'active') {
        void servicePassword.lockIfLeftOpen({ leastMinutes: AppStateSignal.instance.leastMinutes() })
      }
    }
    const timer = setInterval(look, pauseMs)
    for (const movement of movements) window.addEventListener(movement, noteMovement, { passive: true })
    return () => {
      clearInterval(timer)
      for (const movement of movements) window.removeEventListener(movement, noteMovement)
    }
  }, [isOpen])
}
