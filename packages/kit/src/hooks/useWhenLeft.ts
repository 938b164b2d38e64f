import { useEffect, useEffectEvent } from 'react'
import { usePasswordPersistAtom } from '@background/states/atoms'
import { platform } from '@platform/index'
import { measureAge, readMoment } from '@shared/helpers/readMoment'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

const mostMinutes = 5

/**
 * Runs once somebody comes back to the app late and it hasn't locked: there is no passcode yet, or the user has it lock
 * later. Whoever picked up the phone could read the secret on the page, or set a passcode of their own. What is typed has to
 * wait for its owner, who may have been called away.
 */
export function useWhenLeft(run: () => void): void {
  const [{ isPasswordSet, appLockDuration }] = usePasswordPersistAtom()
  const isLockedByThen = isPasswordSet && appLockDuration <= mostMinutes
  const end = useEffectEvent(run)
  useEffect(() => {
    if (isLockedByThen) return undefined
    let left: ReturnType<typeof readMoment> | undefined
    return platform.appState.subscribe((state) => {
      if (state === 'background') left = readMoment()
      if (state !== 'active' || !left) return
      // How long it was isn't known once the clock was set back meanwhile.
      const isSetBack = Date.now() < left.time
      if (isSetBack || measureAge(left) >= getTimeDurationMs({ minute: mostMinutes })) end()
    })
  }, [isLockedByThen])
}
