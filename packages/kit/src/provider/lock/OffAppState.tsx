import { useEffect } from 'react'
import { AppStateSignal } from './AppStateSignal'

/** For pages that send the user to another app for a while: while mounted, the app doesn't lock on return. */
export function OffAppState() {
  useEffect(() => {
    AppStateSignal.instance.pause()
    return () => AppStateSignal.instance.resume()
  }, [])
  return null
}
