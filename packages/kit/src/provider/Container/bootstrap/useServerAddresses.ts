import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/** Finds other ways to our servers, in case their names are blocked. */
export function useServerAddresses(): void {
  useEffect(() => {
    // Without them the names are used.
    backgroundApiProxy.serviceIpTable.init().catch(() => undefined)
  }, [])
}
