import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { useDeferredPromise } from '../hooks/useDeferredPromise'
import { keyboardGuard } from './keyboardGuard'

/**
 * For a site's frame in a box, which loads once `mayLoad` is there. One that `isTakenOut` couldn't be stopped, and isn't
 * drawn any more, until `onReturn` lets the site come back in another frame.
 */
export function useGuardedFrame({ name, onReturn }: { name: string; onReturn: () => void }) {
  const boxRef = useRef<HTMLDivElement>(null)
  const [isTakenOut, setIsTakenOut] = useState(false)
  const { promise: mayLoad, resolve: load } = useDeferredPromise()
  const comeBack = useEffectEvent(onReturn)
  useLayoutEffect(() => {
    const box = boxRef.current
    if (!box) return undefined
    let isOut = false
    return keyboardGuard.add({
      name,
      box,
      putIn: () => (isOut ? comeBack() : load()),
      takeOut: () => {
        isOut = true
        flushSync(() => setIsTakenOut(true))
      },
    })
  }, [name, load])
  return { boxRef, isTakenOut, mayLoad }
}
