import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import { useAppIsLockedAtom } from '@background/states/atoms'
import { useWhenLeft } from './useWhenLeft'

/**
 * For what takes a secret: behind the lock, the browser's tools would still show what was typed. Unlike a shown secret it
 * stays while another page, such as the scanner's, lies above.
 */
export function useForgetAtLock(forget: () => void): void {
  const [isLocked] = useAppIsLockedAtom()
  const wasLocked = useRef(isLocked)
  const lock = useEffectEvent(forget)
  useWhenLeft(forget)
  useLayoutEffect(() => {
    // The lock page's own field has nothing to forget.
    if (isLocked && !wasLocked.current) lock()
    wasLocked.current = isLocked
  }, [isLocked])
}
