/*
 * Starts the handling of a pending update once, on mount, and keeps the app hidden until
 * `installPendingUpdate` calls `display` or fails.
 */
import { useLayoutEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { installUpdate } from './installUpdate'
import { installPendingUpdate } from './installPendingUpdate'

/** Whether the app may be shown. It may unless an update takes its place. */
export function useDisplaySplash(): boolean {
  // Hidden at first, so that the app doesn't show briefly before an update takes over.
  const [isDisplayed, setIsDisplayed] = useState(false)
  useLayoutEffect(() => {
    const { serviceAppUpdate } = backgroundApiProxy
    const display = () => setIsDisplayed(true)
    installPendingUpdate({ serviceAppUpdate, install: installUpdate, display }).catch((error: unknown) => {
      // Comes before the logging: a failed update must not leave the user without the app.
      display()
      defaultLogger.app.error.log(
        'The update could not be looked after',
        errorHelpers.toPlainErrorObject(error),
      )
    })
  }, [])
  return isDisplayed
}
