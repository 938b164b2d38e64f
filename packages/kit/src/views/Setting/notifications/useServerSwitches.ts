import { useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import type { ServerNotificationSettings } from '@shared/types/notification'

type Switches = Pick<ServerNotificationSettings, 'pushEnabled' | 'accountActivityPushEnabled'>

/** Shows a switch as the user turned it, and turns it back if the server can't be told. */
export function useServerSwitches({ pushEnabled, accountActivityPushEnabled }: Switches) {
  const saved = { pushEnabled, accountActivityPushEnabled }
  const [turned, setTurned] = useState<Switches>()
  const latest = useRef<Switches>(undefined)
  const switches = turned ?? saved
  return {
    switches,
    change: async (fields: Partial<Switches>) => {
      // Whole, since a later change ends the request of the one before.
      const next = { ...switches, ...fields }
      latest.current = next
      setTurned(next)
      try {
        await backgroundApiProxy.serviceNotification.updateServerNotificationSettings(next)
      } catch (error) {
        if (latest.current !== next) return
        setTurned(undefined)
        errorToastHelpers.toastIfError(error)
      }
    },
  }
}
