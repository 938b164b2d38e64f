import { useEffect, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppIsLockedAtom } from '@background/states/atoms'
import { EAppUpdateStatus } from '@shared/enums/appUpdate'
import { wait } from '@shared/helpers/timingHelpers'

/** The first screen comes first. */
const COUNT_DELAY_MS = 250

/** Counts the start of the app once the user is in. One that ends with the installation of an update doesn't count. */
export function useLaunchEvents(): void {
  const [isLocked] = useAppIsLockedAtom()
  const isCounted = useRef(false)
  useEffect(() => {
    const countLaunch = async () => {
      const { serviceApp, serviceAppUpdate } = backgroundApiProxy
      const status = await serviceAppUpdate.getUpdateStatus()
      if (isCounted.current || status === EAppUpdateStatus.ready) return
      isCounted.current = true
      await wait(COUNT_DELAY_MS)
      await serviceApp.updateLaunchTimes()
    }
    // Nothing that the user would miss.
    if (!isLocked && !isCounted.current) countLaunch().catch(() => undefined)
  }, [isLocked])
}
