import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/** The first screen comes first: a large library loads. */
const delayMs = 2000

/** Connected sites outside the app's browser are heard again after a restart. */
export function useWalletConnectSessions(): void {
  useEffect(() => {
    const resume = () => void backgroundApiProxy.serviceWalletConnect.resumeSessions().catch(() => undefined)
    const timer = setTimeout(resume, delayMs)
    return () => clearTimeout(timer)
  }, [])
}
