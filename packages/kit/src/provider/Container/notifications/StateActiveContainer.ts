import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useHandleAppStateActive } from '@kit/hooks/useHandleAppStateActive'

/** The first screen needs neither the socket nor its code. */
const PAUSE_AT_START_MS = 1000

const clearBadge = () => {
  // A number at the icon is nothing to bother the user with.
  backgroundApiProxy.serviceNotification.clearBadgeWhenAppStart().catch(() => undefined)
}

/** Who comes back to the app has seen the number at its icon. At the start it also begins to receive messages. */
export function StateActiveContainer() {
  useEffect(() => {
    const timer = setTimeout(clearBadge, PAUSE_AT_START_MS)
    return () => clearTimeout(timer)
  }, [])
  useHandleAppStateActive(clearBadge, { onActiveFromBlur: clearBadge })
  return null
}
