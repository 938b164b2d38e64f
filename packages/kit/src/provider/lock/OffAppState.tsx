import { useEffect } from 'react'
import { AppStateSignal } from './AppStateSignal'

/** For pages that send the user to another app or device: while mounted, the app locks only after some minutes. */
export function OffAppState() {
  useEffect(() => {
    AppStateSignal.instance.pause()
    return () => AppStateSignal.instance.resume()
  }, [])
  return null
}
