/*
 * Shows the name of the current route and, if there is one, the first failed request that the log
 * yields. Both are polled, so a change can take up to a second to appear.
 */
import { useEffect, useState } from 'react'
import { rootNavigationRef } from '@components/index'
import { getLoggedRequests, type LoggedRequest } from '@shared/request/requestLog'
import { OverlayLine } from './OverlayLine'

/**
 * A server error counts whatever the status, even 200. Without a status, 0 is compared, which
 * isn't a failure.
 */
const hasFailed = ({ status, serverError }: LoggedRequest) => Boolean(serverError) || (status ?? 0) >= 400

const look = () => ({
  page: rootNavigationRef.getCurrentRoute()?.name,
  failed: getLoggedRequests().find(hasFailed),
})

/** Which page is open, and which request failed last. */
export function DevOverlayWindow() {
  const [{ page, failed }, setSeen] = useState(look)
  useEffect(() => {
    // React calls look as an updater, so each tick stores a fresh reading.
    const timer = setInterval(() => setSeen(look), 1000)
    return () => clearInterval(timer)
  }, [])
  return (
    <>
      <OverlayLine>{page ?? ''}</OverlayLine>
      {failed && (
        <OverlayLine>{`${failed.serverError ?? failed.status} ${failed.method} ${failed.url}`}</OverlayLine>
      )}
    </>
  )
}
