import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'
import { useRouteIsFocused } from './useRouteIsFocused'

/** Drops a secret when its page is closed or covered, and when the app is locked. */
export function useForgetWhenLeft(forget: () => void): void {
  const isSeen = useRouteIsFocused()
  const [isTraced, setIsTraced] = useState(false)
  const leave = useEffectEvent(() => {
    forget()
    setIsTraced(true)
  })
  useLayoutEffect(() => (isSeen ? () => leave() : undefined), [isSeen])
  // React keeps what it drew last but one, too, where the browser's tools find it.
  // oxlint-disable-next-line react/set-state-in-effect -- to be drawn once more is all that it is for
  useEffect(() => setIsTraced(false), [isTraced])
}
